namespace Ordovan.GameLogic.Scene.World;

/// <summary>One march on the map: soldiers on their line, where the server's clock says that they must be.</summary>
public sealed class MarchObject
{
    internal const int LayerDepth = 50;
    /// <summary>In units of the map's plane; the line's width in those of the world.</summary>
    const float TapRadius = 150, LineWidth = 0.15f;
    /// <summary>In a crowd. An army takes seconds for a tile: nobody sees it.</summary>
    const int FramesOfStep = 4;
    /// <summary>How far from the middle of a city or a fort its walls are, in units of the map's plane.</summary>
    const float Walls = 440;
    const string OwnLine = "GreenArrow", FriendLine = "BlueArrow", OtherLine = "RedArrow";

    readonly TileMap map;
    readonly MarchFormation formation;
    readonly PathLine path;
    /// <summary>Off while it fights: whoever touches the place wants to know of the place.</summary>
    readonly SphereCollider touch;
    readonly MarchWay way;
    readonly Vector3[] m_paths, worldPaths;
    /// <summary>How long the way is up to each point.</summary>
    readonly float[] lengths;
    /// <summary>Where its soldiers stand while they fight.</summary>
    readonly MarchAttackManager places;
    readonly List<ArmyPoint> taken = [];
    int leg = -1;
    bool fights, stands, bridged;
    IntVector2 tile;

    /// <param name="others">How many marches the map shows already.</param>
    /// <param name="places">Shared by all marches that may have the same goal.</param>
    public MarchObject(MarchInfo data, TileMap map, int others = 0, MarchAttackManager? places = null)
    {
        (this.data, tileId, this.map, this.places) = (data, data.EndCoord, map, places ?? new());
        way = new(data, map);
        m_paths = way.Places;
        worldPaths = Array.ConvertAll(m_paths, map.UIPosToWorldPos);
        lengths = new float[m_paths.Length];
        for (var i = 1; i < m_paths.Length; i++) lengths[i] = lengths[i - 1] + Vector3.Distance(m_paths[i - 1], m_paths[i]);

        gameObject = new(data.key, map.GetCustomLayer("March", LayerDepth).Transform) { Layer = Regin.UILayer };
        follow = new("follow", gameObject.Transform) { Layer = Layers.Of("March") };
        (touch = follow.Add<SphereCollider>()).Radius = TapRadius;
        formation = new(data, follow.Transform, others);
        var line = data.line.Length > 0 ? data.line : data.relation switch
        {
            MarchInfo.Relation.REL_TYPE_MINE => OwnLine,
            MarchInfo.Relation.REL_TYPE_GUILD => FriendLine,
            _ => OtherLine,
        };
        path = PathLine.Draw(worldPaths, ResourceDefine.TexturesPaths + line, map.panelRoot, "UI", LineWidth, plain: others >= MarchFormation.Some);
        // Over those of others who go the same way.
        if (data.relation == MarchInfo.Relation.REL_TYPE_MINE) path.lineRender!.SortingOrder++;
        var steps = follow.Add<WorldMarchPaths>();
        (steps.March, steps.Each, steps.Frame) = (this, others >= MarchFormation.Crowd ? FramesOfStep : 1, others);
        Move();
    }

    public MarchInfo data { get; }
    public SceneObject gameObject { get; }
    /// <summary>What moves along the march's way.</summary>
    public SceneObject? follow { get; private set; }
    /// <summary>The tile where it ends, packed.</summary>
    public uint tileId { get; }
    public Vector3 WorldPos => follow is { Alive: true } here ? here.Transform.Position : default;
    /// <summary>What is left of its way, as the crow flies.</summary>
    public float Distance => follow is { Alive: true } here && m_paths.Length > 0 ? Vector3.Distance(here.Transform.LocalPosition, m_paths[^1]) : 0;

    /// <summary>As it shows now; the server's word may be newer.</summary>
    public bool Fought => fights;

    /// <summary>Its soldiers come from where they fought, and don't leap to their places.</summary>
    public void SetOutFrom(MarchObject before) => formation.SetOutFrom(before.formation);

    public bool Fights => data.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;

    /// <summary>After a stall it goes on where it should be; at its end it waits for the server's word.</summary>
    internal void Move()
    {
        if (follow is not { Alive: true } here || data.times is not { Count: > 1 } times || data.points.Length < times.Count) return;
        var now = GameTime.GetDoubleServerTimestamp;
        var at = 0;
        while (at < way.Count - 2 && now >= way.TimeOf(at + 1)) at++;
        // A fight for a bridge begins before its middle, where the others stand.
        var part = Fights && way.IsBridged(at) ? 0 : (float)Math.Clamp((now - way.TimeOf(at)) / Math.Max(0.1, way.TimeOf(at + 1) - way.TimeOf(at)), 0, 1);
        if (!Fights) part = BetweenWalls(at, part);
        here.Transform.LocalPosition = Vector3.Lerp(m_paths[at], m_paths[at + 1], part);
        formation.Gather();
        path.percent = (lengths[at] + part * (lengths[at + 1] - lengths[at])) / Math.Max(1, lengths[^1]);
        var on = way.TileAt(at, part);
        // A tile reaches half its breadth to each side: the next one may be water.
        var next = new IntVector2((int)MathF.Round(on.X), (int)MathF.Round(on.Y));
        if (next != tile || way.IsBridged(at) != bridged)
        {
            formation.GoOn(tile = next, bridged = way.IsBridged(at));
            if (data.relation is MarchInfo.Relation.REL_TYPE_MINE or MarchInfo.Relation.REL_TYPE_GUILD)
                API.DataService.Running<WorldViewService>()?.UpdateArmyVisiblePos();
        }
        // Only armies for show are there before they set out.
        var waits = now < times[0] - 1;
        if (at == leg && fights == Fights && stands == waits) return;
        (leg, fights, stands) = (at, Fights, waits);
        path.Owner.SetActive(!stands);
        touch.Enabled = !fights;
        places.Leave(tileId, taken);
        if (fights && !bridged) formation.Attack(map, m_paths[^1], TakePlace);
        else formation.Play(worldPaths[at], worldPaths[at + 1],
            fights ? MapArmyController.ARMY_ATTACK : stands ? MapArmyController.ARMY_STAND : MapArmyController.ARMY_RUN, narrow: bridged);
    }

    /// <summary>Nobody marches over roofs: from a city, and to one, it goes as far as the walls.</summary>
    float BetweenWalls(int leg, float part)
    {
        var (before, behind) = (leg == 0 && BuildingAt(0) is { HasWalls: true } ? Walls : 0,
            leg == way.Count - 2 && BuildingAt(data.points.Length - 1) is { HasWalls: true } ? Walls : 0);
        if (before + behind == 0) return part;
        var length = Math.Max(1, lengths[leg + 1] - lengths[leg]);
        return Math.Min(1, (before + part * Math.Max(0, length - before - behind)) / length);
    }

    /// <summary>Where its way begins or ends.</summary>
    WorldBuildInfo? BuildingAt(int point) => WorldMapManager.Instance.WorldBuild.GetBuildInfo((int)data.points[point].X, (int)data.points[point].Y);

    ArmyPoint TakePlace(bool remote, bool ship)
    {
        var point = places.GetNearestPoint(tileId, m_paths[^2], m_paths[^1], remote, ship,
            isCity: BuildingAt(data.points.Length - 1) is { } goal && !WorldBuildInfo.OnOneTile(goal.CityType), at =>
        {
            map.GetDataCoordByUIPos((int)at.X, (int)at.Y, out var x, out var y);
            return MarchFormation.IsWater(x, y);
        });
        taken.Add(point);
        return point;
    }

    public void Destroy()
    {
        places.Leave(tileId, taken);
        formation.Destroy();
        EngineObject.Destroy(path.Owner);
        EngineObject.Destroy(gameObject);
        follow = null;
    }
}

/// <summary>Moves a march, and tells it from everything else that can be tapped. The object above is named by the army's id, "-" and an ending.</summary>
public sealed class WorldMarchPaths : Component
{
    public MarchObject? March { get; set; }
    /// <summary>It takes a step each so many frames.</summary>
    public int Each { get; set; } = 1;
    /// <summary>Another number for each march, so that not all step at once.</summary>
    public int Frame { get; set; }

    protected override void WhenFrame()
    {
        if (++Frame % Each == 0) March?.Move();
    }
}
