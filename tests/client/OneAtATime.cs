// The engine and the client's hubs are static, so tests of one project must not run in parallel. Separate processes
// share the tests instead.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
[assembly: Xunit.TestCollectionOrderer("TestKit.Share", "TestKit")]
