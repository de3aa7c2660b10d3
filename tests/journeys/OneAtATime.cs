using System.Runtime.CompilerServices;

// The engine and the client's hubs are static, so tests of one project must not run in parallel. Separate processes
// share the tests instead.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestCollectionOrderer("TestKit.Share", "TestKit")]

/// <summary>Decides whether the journeys draw with textures.</summary>
static class Pictures
{
    /// <summary>
    /// Turns textures off when several processes share the journeys. These journeys save no screenshots, because nobody
    /// could look at so many.
    /// </summary>
    [ModuleInitializer]
    internal static void Spare() => Texture.UsesPlaceholders = Share.IsPart;
}
