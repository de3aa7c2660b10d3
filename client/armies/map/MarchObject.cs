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
    const int FramesPerStep = 4;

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
    readonly SphereCollider tapArea;

    readonly MarchRoute route;
    readonly Vector3[] m_paths;
    readonly Vector3[] worldPaths;

    /// <summary>The length of the route from its start to each of its points.</summary>
    readonly float[] lengths;

    /// <summary>The places where soldiers stand during a fight.</summary>
    readonly MarchAttackManager fightPoints;

    readonly List<ArmyPoint> claimedPoints = [];
    int currentLeg = -1;
    bool isShownFighting;
    bool isShownWaiting;
    bool isShownOnBridge;
    IntVector2 tile;

    /// <param name="otherMarches">How many marches the map shows already.</param>
    /// <param name="sharedPoints">Shared by all marches, because several can have the same target.</param>
    public MarchObject(MarchInfo data, TileMap map, int otherMarches = 0, MarchAttackManager? sharedPoints = null)
    {
        this.data = data;
        this.map = map;
        tileId = data.EndCoord;
        fightPoints = sharedPoints ?? new();
        route = new(data, map);
        m_paths = route.Positions;
        worldPaths = Array.ConvertAll(m_paths, map.UIPosToWorldPos);
        lengths = new float[m_paths.Length];
        for (var i = 1; i < m_paths.Length; i++)
            lengths[i] = lengths[i - 1] + Vector3.Distance(m_paths[i - 1], m_paths[i]);

        gameObject = new(data.key, map.GetCustomLayer("March", LayerDepth).Transform) { Layer = Regin.UILayer };
        follow = new("follow", gameObject.Transform) { Layer = Layers.Of("March") };
        tapArea = follow.Add<SphereCollider>();
        tapArea.Radius = TapRadius;
        formation = new(data, follow.Transform, otherMarches);
        var lineTexture = data.relation switch
        {
            _ when data.line.Length > 0 => data.line,
            MarchInfo.Relation.REL_TYPE_MINE => OwnLine,
            MarchInfo.Relation.REL_TYPE_GUILD => FriendLine,
            _ => OtherLine,
        };
        path = PathLine.Draw(
            worldPaths,
            ResourceDefine.TexturesPaths + lineTexture,
            map.panelRoot,
            "UI",
            LineWidth,
            isPlain: otherMarches >= MarchFormation.ManyMarches
        );
        // If several marches have the same route, draw the player's own line over the others.
        if (data.relation == MarchInfo.Relation.REL_TYPE_MINE)
            path.lineRender!.SortingOrder++;
        var mover = follow.Add<WorldMarchPaths>();
        mover.March = this;
        mover.FramesPerStep = otherMarches >= MarchFormation.CrowdedMap ? FramesPerStep : 1;
        mover.Frame = otherMarches;
        Move();
    }

    public MarchInfo data { get; }
    public SceneObject gameObject { get; }

    /// <summary>The object that moves along the route and carries the soldiers.</summary>
    public SceneObject? follow { get; private set; }

    /// <summary>The packed coordinates of the target tile.</summary>
    public uint tileId { get; }

    public Vector3 WorldPos => follow is { Alive: true } carrier ? carrier.Transform.Position : default;

    /// <summary>The distance to the target in a straight line.</summary>
    public float Distance =>
        follow is { Alive: true } carrier && m_paths.Length > 0
            ? Vector3.Distance(carrier.Transform.LocalPosition, m_paths[^1])
            : 0;

    /// <summary>
    /// Whether the march is shown as fighting. <see cref="IsFighting"/> is the state on the server, which can be newer.
    /// </summary>
    public bool IsShownFighting => isShownFighting;

    /// <summary>
    /// Lets the soldiers start from where they stood in the previous march, so that they don't jump to their places.
    /// </summary>
    public void StartFromFight(MarchObject previousMarch) => formation.StartFromFight(previousMarch.formation);

    public bool IsFighting => data.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;

    /// <summary>
    /// Moves the march to where it is at the current server time. At the end of its route it waits for the server.
    /// </summary>
    internal void Move()
    {
        if (
            follow is not { Alive: true } carrier
            || data.times is not { Count: > 1 } times
            || data.points.Length < times.Count
        )
            return;
        var now = GameTime.GetDoubleServerTimestamp;
        var leg = GetLeg(now);
        var share = GetShareOfLeg(leg, now);
        carrier.Transform.LocalPosition = Vector3.Lerp(m_paths[leg], m_paths[leg + 1], share);
        formation.MoveToPlaces();
        path.percent = (lengths[leg] + share * (lengths[leg + 1] - lengths[leg])) / Math.Max(1, lengths[^1]);
        UpdateTerrain(leg, share);
        // Only the tutorial's armies are visible before their march begins.
        var isWaiting = now < times[0] - 1;
        if (leg == currentLeg && isShownFighting == IsFighting && isShownWaiting == isWaiting)
            return;
        currentLeg = leg;
        isShownFighting = IsFighting;
        isShownWaiting = isWaiting;
        PlayAnimation();
    }

    /// <summary>Returns the index of the leg of the route on which the march is at this time.</summary>
    int GetLeg(double now)
    {
        var leg = 0;
        while (leg < route.Count - 2 && now >= route.GetTime(leg + 1))
            leg++;
        return leg;
    }

    /// <summary>
    /// Adapts the figures if the march has reached another tile or a bridge. For marches of the player and their
    /// alliance, also updates the light on the map.
    /// </summary>
    void UpdateTerrain(int leg, float share)
    {
        var position = route.GetTile(leg, share);
        // Round to the nearest tile, because it may be water while the previous one is land.
        var nextTile = new IntVector2((int)MathF.Round(position.X), (int)MathF.Round(position.Y));
        if (nextTile == tile && route.IsBridged(leg) == isShownOnBridge)
            return;
        tile = nextTile;
        isShownOnBridge = route.IsBridged(leg);
        formation.ShowOnTerrain(tile, isShownOnBridge);
        if (data.relation is MarchInfo.Relation.REL_TYPE_MINE or MarchInfo.Relation.REL_TYPE_GUILD)
            API.DataService.Running<WorldViewService>()?.UpdateArmyLight();
    }

    /// <summary>Returns how much of a leg the march has covered, from 0 to 1.</summary>
    float GetShareOfLeg(int leg, double now)
    {
        // The defenders of a bridge stand in its middle, so a fight for it begins before that point.
        if (IsFighting && route.IsBridged(leg))
            return 0;
        var start = route.GetTime(leg);
        var duration = Math.Max(0.1, route.GetTime(leg + 1) - start);
        var share = (float)Math.Clamp((now - start) / duration, 0, 1);
        return IsFighting ? share : GetShareBetweenWalls(leg, share);
    }

    /// <summary>Shows what the army does on the current leg.</summary>
    void PlayAnimation()
    {
        path.Owner.SetActive(!isShownWaiting);
        tapArea.Enabled = !isShownFighting;
        fightPoints.Leave(tileId, claimedPoints);
        if (isShownFighting && !isShownOnBridge)
        {
            formation.Attack(map, m_paths[^1], ClaimFightPoint);
            return;
        }
        var animation = MapArmyController.ARMY_RUN;
        if (isShownFighting)
            animation = MapArmyController.ARMY_ATTACK;
        else if (isShownWaiting)
            animation = MapArmyController.ARMY_STAND;
        formation.Play(worldPaths[currentLeg], worldPaths[currentLeg + 1], animation, isNarrow: isShownOnBridge);
    }

    /// <summary>
    /// Returns the share of a leg that the march has covered, so that the army begins and ends at the walls of a
    /// building and doesn't cross its roofs.
    /// </summary>
    float GetShareBetweenWalls(int leg, float share)
    {
        var startDistance = leg == 0 && GetBuilding(0) is { HasWalls: true } ? WallDistance : 0;
        var endDistance =
            leg == route.Count - 2 && GetBuilding(data.points.Length - 1) is { HasWalls: true } ? WallDistance : 0;
        if (startDistance + endDistance == 0)
            return share;
        var length = Math.Max(1, lengths[leg + 1] - lengths[leg]);
        return Math.Min(1, (startDistance + share * Math.Max(0, length - startDistance - endDistance)) / length);
    }

    /// <summary>Returns the building at a point of the route, or null when there is none.</summary>
    WorldBuildInfo? GetBuilding(int point) =>
        WorldMapManager.Instance.WorldBuild.GetBuildInfo((int)data.points[point].X, (int)data.points[point].Y);

    ArmyPoint ClaimFightPoint(bool isRemote, bool isShip)
    {
        var point = fightPoints.GetNearestPoint(
            tileId,
            m_paths[^2],
            m_paths[^1],
            isRemote,
            isShip,
            isCity: GetBuilding(data.points.Length - 1) is { } targetBuilding
                && !WorldBuildInfo.CoversOneTile(targetBuilding.CityType),
            position =>
            {
                map.GetDataCoordByUIPos((int)position.X, (int)position.Y, out var x, out var y);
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
