global using Xunit;

// Client and engine keep their state for the run, like the game itself: one test at a time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
