const { TestEnvironment } = require('./jestEnvironment');

/** Lets a test move the machine to another time zone: `setMachineZone('Asia/Tokyo')`. */
module.exports = class MachineZoneEnvironment extends TestEnvironment {
  original = process.env.TZ;

  async setup() {
    await super.setup();
    this.global.setMachineZone = (zone) => {
      process.env.TZ = zone;
    };
  }

  async teardown() {
    if (this.original === undefined) delete process.env.TZ;
    else process.env.TZ = this.original;
    await super.teardown();
  }
};
