using System.Runtime.CompilerServices;

// The engine and the client's hubs are static, so tests of one project must not run in parallel. Separate processes
// share the tests instead.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestCollectionOrderer("TestKit.Share", "TestKit")]

static class Pictures
{
    /// <summary>
    /// When several processes share the journeys, these are too many to look at. They leave no pictures then.
    /// </summary>
    [ModuleInitializer]
    internal static void Spare() => Texture.UsesPlaceholders = Share.IsPart;
}
