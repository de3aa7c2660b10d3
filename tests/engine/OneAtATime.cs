// The engine and the client's hubs are static, so tests of one project must not run in parallel.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
