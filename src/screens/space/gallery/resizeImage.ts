interface Size {
  width: number;
  height: number;
}

/** The size at which the content just fits into the box; its proportions stay. */
export const resizeImage = (content: Size, box: Size): Size => {
  const widthRatio = content.width / box.width;
  const heightRatio = content.height / box.height;
  return widthRatio > heightRatio
    ? { width: box.width, height: content.height / widthRatio }
    : { width: content.width / heightRatio, height: box.height };
};
