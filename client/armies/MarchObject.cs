namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// One march on the map: the line of its route, and its soldiers, whose position is calculated from the server time.
/// </summary>
public sealed class MarchObject
{
    internal const int LayerDepth = 50;

    /// <summary>The radius for taps, in units of the map's plane.</summary>
    const float TapRadius = 150;

    /// <summary>The width of the line, in world units.</summary>
    const float LineWidth = 0.15f;

    /// <summary>
    /// With many marches on the map, each moves only once in this many frames. Armies are too slow for the player to
    /// notice.
    /// </summary>
    const int FramesOfStep = 4;

    /// <summary>The distance from the centre of a city or fort to its walls, in units of the map's plane.</summary>
    const float WallDistance = 440;

    const string OwnLine = "GreenArrow";
    const string FriendLine = "BlueArrow";
    const string OtherLine = "RedArrow";

    readonly TileMap map;
    readonly MarchFormation formation;
    readonly PathLine path;

    /// <summary>
    /// The area for taps on the march. It is off during a fight, so that a tap selects the tile instead.
    /// </summary>
    readonly SphereCollider touch;

    readonly MarchWay way;
    readonly Vector3[] m_paths;
    readonly Vector3[] worldPaths;

    /// <summary>The length of the route from its start to each of its points.</summary>
    readonly float[] lengths;

    /// <summary>The places where soldiers stand during a fight.</summary>
    readonly MarchAttackManager fightPoints;

    readonly List<ArmyPoint> claimedPoints = [];
    int leg = -1;
    bool shownFighting;
    bool shownStanding;
    bool shownOnBridge;
    IntVector2 tile;

    /// <param name="others">How many marches the map shows already.</param>
    /// <param name="places">Shared by all marches, because several can have the same target.</param>
    public MarchObject(MarchInfo data, TileMap map, int others = 0, MarchAttackManager? places = null)
    {
        (this.data, tileId, this.map, this.fightPoints) = (data, data.EndCoord, map, places ?? new());
        way = new(data, map);
        m_paths = way.Places;
        worldPaths = Array.ConvertAll(m_paths, map.UIPosToWorldPos);
        lengths = new float[m_paths.Length];
        for (var i = 1; i < m_paths.Length; i++)
            lengths[i] = lengths[i - 1] + Vector3.Distance(m_paths[i - 1], m_paths[i]);

        gameObject = new(data.key, map.GetCustomLayer("March", LayerDepth).Transform) { Layer = Regin.UILayer };
        follow = new("follow", gameObject.Transform) { Layer = Layers.Of("March") };
        (touch = follow.Add<SphereCollider>()).Radius = TapRadius;
        formation = new(data, follow.Transform, others);
        var line =
            data.line.Length > 0
                ? data.line
                : data.relation switch
                {
                    MarchInfo.Relation.REL_TYPE_MINE => OwnLine,
                    MarchInfo.Relation.REL_TYPE_GUILD => FriendLine,
                    _ => OtherLine,
                };
        path = PathLine.Draw(
            worldPaths,
            ResourceDefine.TexturesPaths + line,
            map.panelRoot,
            "UI",
            LineWidth,
            plain: others >= MarchFormation.ManyMarches
        );
        // If several marches have the same route, draw the player's own line over the others.
        if (data.relation == MarchInfo.Relation.REL_TYPE_MINE)
            path.lineRender!.SortingOrder++;
        var steps = follow.Add<WorldMarchPaths>();
        steps.March = this;
        steps.Each = others >= MarchFormation.CrowdedMap ? FramesOfStep : 1;
        steps.Frame = others;
        Move();
    }

    public MarchInfo data { get; }
    public SceneObject gameObject { get; }

    /// <summary>The object that moves along the route and carries the soldiers.</summary>
    public SceneObject? follow { get; private set; }

    /// <summary>The packed coordinates of the target tile.</summary>
    public uint tileId { get; }

    public Vector3 WorldPos => follow is { Alive: true } here ? here.Transform.Position : default;

    /// <summary>The distance to the target in a straight line.</summary>
    public float Distance =>
        follow is { Alive: true } here && m_paths.Length > 0
            ? Vector3.Distance(here.Transform.LocalPosition, m_paths[^1])
            : 0;

    /// <summary>
    /// Whether the march is shown as fighting. <see cref="IsFighting"/> is the state on the server, which can be newer.
    /// </summary>
    public bool IsShownFighting => shownFighting;

    /// <summary>
    /// Lets the soldiers start from where they stood in the previous march, so that they don't jump to their places.
    /// </summary>
    public void StartFromFight(MarchObject before) => formation.StartFromFight(before.formation);

    public bool IsFighting => data.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;

    /// <summary>
    /// Moves the march to where it is at the current server time. At the end of its route it waits for the server.
    /// </summary>
    internal void Move()
    {
        if (
            follow is not { Alive: true } here
            || data.times is not { Count: > 1 } times
            || data.points.Length < times.Count
        )
            return;
        var now = GameTime.GetDoubleServerTimestamp;
        var at = 0;
        while (at < way.Count - 2 && now >= way.TimeOf(at + 1))
            at++;
        // The defenders of a bridge stand in its middle, so a fight for it begins before that point.
        var part =
            IsFighting && way.IsBridged(at)
                ? 0
                : (float)Math.Clamp((now - way.TimeOf(at)) / Math.Max(0.1, way.TimeOf(at + 1) - way.TimeOf(at)), 0, 1);
        if (!IsFighting)
            part = GetShareBetweenWalls(at, part);
        here.Transform.LocalPosition = Vector3.Lerp(m_paths[at], m_paths[at + 1], part);
        formation.MoveToPlaces();
        path.percent = (lengths[at] + part * (lengths[at + 1] - lengths[at])) / Math.Max(1, lengths[^1]);
        var on = way.TileAt(at, part);
        // Round to the nearest tile, because it may be water while the previous one is land.
        var next = new IntVector2((int)MathF.Round(on.X), (int)MathF.Round(on.Y));
        if (next != tile || way.IsBridged(at) != shownOnBridge)
        {
            formation.ShowOnTerrain(tile = next, shownOnBridge = way.IsBridged(at));
            if (data.relation is MarchInfo.Relation.REL_TYPE_MINE or MarchInfo.Relation.REL_TYPE_GUILD)
                API.DataService.Running<WorldViewService>()?.UpdateArmyVisiblePos();
        }
        // Only the tutorial's armies are visible before their march begins.
        var isWaiting = now < times[0] - 1;
        if (at == leg && shownFighting == IsFighting && shownStanding == isWaiting)
            return;
        (leg, shownFighting, shownStanding) = (at, IsFighting, isWaiting);
        path.Owner.SetActive(!shownStanding);
        touch.Enabled = !shownFighting;
        fightPoints.Leave(tileId, claimedPoints);
        if (shownFighting && !shownOnBridge)
            formation.Attack(map, m_paths[^1], ClaimFightPoint);
        else
            formation.Play(
                worldPaths[at],
                worldPaths[at + 1],
                shownFighting ? MapArmyController.ARMY_ATTACK
                    : shownStanding ? MapArmyController.ARMY_STAND
                    : MapArmyController.ARMY_RUN,
                narrow: shownOnBridge
            );
    }

    /// <summary>
    /// Returns the share of a leg that the march has covered, so that it begins and ends at a city's walls and doesn't
    /// cross the roofs.
    /// </summary>
    float GetShareBetweenWalls(int leg, float part)
    {
        var before = leg == 0 && BuildingAt(0) is { HasWalls: true } ? WallDistance : 0;
        var behind =
            leg == way.Count - 2 && BuildingAt(data.points.Length - 1) is { HasWalls: true } ? WallDistance : 0;
        if (before + behind == 0)
            return part;
        var length = Math.Max(1, lengths[leg + 1] - lengths[leg]);
        return Math.Min(1, (before + part * Math.Max(0, length - before - behind)) / length);
    }

    /// <summary>Returns the building at a point of the route, or null when there is none.</summary>
    WorldBuildInfo? BuildingAt(int point) =>
        WorldMapManager.Instance.WorldBuild.GetBuildInfo((int)data.points[point].X, (int)data.points[point].Y);

    ArmyPoint ClaimFightPoint(bool isRemote, bool isShip)
    {
        var point = fightPoints.GetNearestPoint(
            tileId,
            m_paths[^2],
            m_paths[^1],
            isRemote,
            isShip,
            isCity: BuildingAt(data.points.Length - 1) is { } goal && !WorldBuildInfo.CoversOneTile(goal.CityType),
            at =>
            {
                map.GetDataCoordByUIPos((int)at.X, (int)at.Y, out var x, out var y);
                return MarchFormation.IsWater(x, y);
            }
        );
        claimedPoints.Add(point);
        return point;
    }

    public void Destroy()
    {
        fightPoints.Leave(tileId, claimedPoints);
        formation.Destroy();
        EngineObject.Destroy(path.Owner);
        EngineObject.Destroy(gameObject);
        follow = null;
    }
}

/// <summary>
/// The component that moves a march, and marks its object as a march for taps on the map. The parent object's name
/// consists of the army's UID, "-" and a suffix.
/// </summary>
public sealed class WorldMarchPaths : Component
{
    public MarchObject? March { get; set; }

    /// <summary>The number of frames from one movement to the next.</summary>
    public int Each { get; set; } = 1;

    /// <summary>
    /// The frame counter. It starts with a different value for each march, so that they don't all move in the same
    /// frame.
    /// </summary>
    public int Frame { get; set; }

    protected override void WhenFrame()
    {
        if (++Frame % Each == 0)
            March?.Move();
    }
}
