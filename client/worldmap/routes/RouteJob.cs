namespace Ordovan.GameLogic.Scene.World;

/// <summary>Looks for a march's way beside the frames.</summary>
public sealed class RouteJob : ThreadJob
{
    readonly Func<List<IntVector2>> search;

    public List<IntVector2> Path { get; private set; } = [];

    RouteJob(Func<List<IntVector2>> search) => this.search = search;

    public override void Execute() => Path = search();

    /// <param name="found">Gets the way on the main thread; it is empty when there is none.</param>
    public static void Start(TileMapData map, IntVector2 source, IntVector2 target, bool isTrade, Action<List<IntVector2>> found)
    {
        var job = new RouteJob(() => PathManager.Route(map, source, target, isTrade));
        job.AddEventListener(DispatchEventDefine.THREAD_JOB_COMPLETE, _ => found(job.Path));
        // At once: a battle that is being reckoned must not hold it up.
        API.ThreadPools.Execute(job);
    }
}
