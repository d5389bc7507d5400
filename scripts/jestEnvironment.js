const vm = require('node:vm');

// In the kind of world that Jest asks for, each look at `Object` or `Math` takes a hundred times as long.
const { createContext } = vm;
vm.createContext = () => createContext(vm.constants.DONT_CONTEXTIFY);

module.exports = require('jest-environment-node');
