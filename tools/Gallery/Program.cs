/*
 * Hands the arguments to Command.Run, whose result becomes the exit code.
 */
using Gallery;
return Command.Run(args);
