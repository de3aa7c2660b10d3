namespace Ordovan.GameLogic.Scene.World;

/// <summary>The search for the route of a march, on a background thread.</summary>
public sealed class RouteJob : ThreadJob
{
    readonly Func<List<IntVector2>> search;

    public List<IntVector2> Path { get; private set; } = [];

    RouteJob(Func<List<IntVector2>> search) => this.search = search;

    public override void Execute() => Path = search();

    /// <summary>Starts to search for the route between two tiles.</summary>
    /// <param name="onFound">Called on the main thread with the route, which is empty when there is none.</param>
    public static void Start(
        TileMapData map,
        IntVector2 source,
        IntVector2 target,
        bool isTrade,
        Action<List<IntVector2>> onFound
    )
    {
        var job = new RouteJob(() => PathManager.FindRoute(map, source, target, isTrade));
        job.On(DispatchEventDefine.THREAD_JOB_COMPLETE, () => onFound(job.Path));
        // Run it immediately instead of queuing it, so that the calculation of a battle can't delay it.
        API.ThreadPools.Execute(job);
    }
}
