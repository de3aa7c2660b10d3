// The engine and the client's hubs are static: tests of one project never run side by side, but processes share them.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
[assembly: Xunit.TestCollectionOrderer("TestKit.Share", "TestKit")]
