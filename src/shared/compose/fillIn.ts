let isFilling = false;

/** For what a form chooses by itself, as a first category: whoever only looked at the post has changed nothing. */
export const fillIn = (write: () => void) => {
  isFilling = true;
  try {
    write();
  } finally {
    isFilling = false;
  }
};

export const isFillingIn = () => isFilling;
