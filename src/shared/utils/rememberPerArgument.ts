/** Works out each answer once and keeps it for the life of the app: only for arguments of a small vocabulary. */
export const rememberPerArgument = <Argument, Answer>(work: (argument: Argument) => Answer) => {
  const answers = new Map<Argument, Answer>();
  return (argument: Argument): Answer => {
    if (!answers.has(argument)) answers.set(argument, work(argument));
    return answers.get(argument) as Answer;
  };
};
