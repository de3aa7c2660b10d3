using System.Runtime.CompilerServices;

// The engine and the client's hubs are static: tests of one project never run side by side, but processes share them.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestCollectionOrderer("TestKit.Share", "TestKit")]

static class Pictures
{
    /// <summary>Journeys that processes share are too many to look at: they leave none.</summary>
    [ModuleInitializer]
    internal static void Spare() => Texture.StandIns = Share.IsPart;
}
