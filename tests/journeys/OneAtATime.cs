// The engine and the client's hubs are static: tests of one project never run side by side.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
