namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// Armies that stay somewhere, as the map shows them. The first that keeps a tile stands on it; all others, and those who wait for another fight,
/// stand around it.
/// </summary>
sealed class StandingArmies(TileMap map)
{
    /// <summary>Around a tile, in units of the map's plane: its sides, then its corners.</summary>
    static readonly Vector3[] around =
        [new(230, 0, 0), new(-230, 0, 0), new(0, 230, 0), new(0, -230, 0), new(230, 230, 0), new(-230, -230, 0), new(-230, 230, 0), new(230, -230, 0)];
    /// <summary>So much farther out it stands before the walls of a city.</summary>
    const float BeforeWalls = 2.1f;
    /// <summary>They look towards the player.</summary>
    static readonly Vector3 front = new(-1, -1, 0);

    /// <summary>
    /// An army as it was when it came. The row that told of it changes with it: it may be attacked, and its lord may choose another look
    /// or another alliance.
    /// </summary>
    readonly record struct Sight(uint Coord, ArmyStateOnGrid State, bool Waiting, bool Walls, (int, int, int, int) Look, MarchInfo.Relation Side,
        bool Simple)
    {
        public static Sight Of(ArmyPosBase army) =>
            new(army.Coord, army.State, Waits(army), HasWalls(army), army.Look, API.MapRelationTools.GetMarchRelation(army),
                API.Setting.SimpleMarchStyle);
    }

    /// <param name="Men">Whom it had when it came: after a lost connection they are known later than their place.</param>
    sealed record Shown(Sight Army, GameDefine.SoldierType[] Men, Vector3 Stand, SceneObject Place, MarchFormation Soldiers);

    readonly Dictionary<string, Shown> shown = [];
    /// <summary>Where each army came from last, as a place on the map's plane.</summary>
    readonly Dictionary<string, Vector3> origins = [];
    readonly Dictionary<uint, ArmyFightDrawWaittingEffect> signs = [];
    readonly ArmyNames names = new(map);
    /// <summary>Tiles of which only the number of waiting armies is known; 0 when not even that is.</summary>
    readonly Dictionary<uint, int> contested = [];
    IReadOnlyCollection<ArmyPosBase> standing = [];

    /// <summary>Only what has changed comes or goes. An army that finds no room waits until another leaves.</summary>
    public void Show(IReadOnlyCollection<ArmyPosBase> armies)
    {
        var standing = armies.Where(static army => army.State > ArmyStateOnGrid.GRID_STATUS_NULL).ToDictionary(static army => army.strArmyUID);
        this.standing = standing.Values;
        foreach (var (uid, before) in shown.ToArray())
        {
            if (standing.TryGetValue(uid, out var still) && Sight.Of(still) == before.Army
                && still.soldierTypes.AsSpan().SequenceEqual(before.Men)) continue;
            before.Soldiers.Destroy();
            EngineObject.Destroy(before.Place);
            shown.Remove(uid);
        }
        foreach (var (uid, army) in standing)
            if (!shown.ContainsKey(uid) && (Waits(army) || !HasWalls(army)) && FreeStand(army) is { } stand) shown[uid] = Add(army, stand);
        ShowSigns();
    }

    /// <summary>Armies take the stand that is nearest to where they came from.</summary>
    public void Note(MarchInfo march)
    {
        if (march.points is [.., var before, _]) origins[march.uniqueId] = map.GetUIPosByData((int)before.X, (int)before.Y);
    }

    /// <param name="count">Null when nobody waits there any more.</param>
    public void Contest(uint coord, int? count)
    {
        if (contested.TryGetValue(coord, out var before) ? before == count : count is null) return;
        if (count is { } armies) contested[coord] = armies;
        else contested.Remove(coord);
        ShowSigns();
    }

    public void Clear()
    {
        contested.Clear();
        Show([]);
    }

    Vector3? FreeStand(ArmyPosBase army)
    {
        var taken = shown.Values.Where(other => other.Army.Coord == army.Coord).Select(static other => other.Stand).ToList();
        if (!Waits(army) && !taken.Contains(default)) return default(Vector3);
        var tile = map.GetUIPosByData(army.nPosX, army.nPosY);
        var origin = origins.GetValueOrDefault(army.strArmyUID, tile);
        return around.Select(stand => HasWalls(army) ? BeforeWalls * stand : stand).Except(taken)
            .OrderBy(stand => Vector3.Distance(tile + stand, origin)).Cast<Vector3?>().FirstOrDefault();
    }

    /// <summary>For its next fight. Whoever is attacked there only fights.</summary>
    static bool Waits(ArmyPosBase army) => Fights(army) && army.bHighlight;
    /// <summary>Who guards it is inside.</summary>
    static bool HasWalls(ArmyPosBase army) => WorldMapManager.Instance.WorldBuild.GetBuildInfo(army.Coord) is { HasWalls: true };
    static bool Fights(ArmyPosBase army) => army.State == ArmyStateOnGrid.GRID_STATUS_BATTLE;

    Shown Add(ArmyPosBase army, Vector3 stand)
    {
        var place = new SceneObject("Watch", map.GetCustomLayer("March", MarchObject.LayerDepth).Transform) { Layer = Regin.UILayer };
        // Whoever keeps a bridge stands on its road, all others lie off it.
        var road = stand == default ? MarchWay.Road(army.nPosX, army.nPosY) : null;
        place.Transform.LocalPosition = map.GetUIPosByData(army.nPosX, army.nPosY) + stand + (road?.Place ?? default);
        var sight = Sight.Of(army);
        var soldiers = new MarchFormation(new()
        {
            relation = sight.Side,
            soldierTypes = army.soldierTypes,
            marchStyleID = (short)army.marchStyleID,
            marchStyleLv = (short)army.marchStyleLv,
            boatStyle = (short)army.boatStyle,
            boatLv = (short)army.boatLv,
        }, place.Transform, shown.Count) { Stands = true };
        // Who stands beside a tile looks at it.
        var goal = road is { } bridge ? map.UIPosToWorldPos(bridge.Front) : stand == default ? map.UIPosToWorldPos(default) + front
            : map.UIPosToWorldPos(default);
        soldiers.Play(map.UIPosToWorldPos(stand), goal, MoveOf(army), narrow: road is not null);
        soldiers.GoOn(new(army.nPosX, army.nPosY), bridged: road is not null);
        return new(sight, army.soldierTypes, stand, place, soldiers);
    }

    /// <summary>Who gathers something swings his arms, who trains lifts his weapon, all others who are busy look round.</summary>
    static string MoveOf(ArmyPosBase army) => army.State switch
    {
        ArmyStateOnGrid.GRID_STATUS_BATTLE => Waits(army) ? MapArmyController.ARMY_STAND : MapArmyController.ARMY_ATTACK,
        ArmyStateOnGrid.GRID_STATUS_DEFEND or ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND => MapArmyController.ARMY_STAND,
        ArmyStateOnGrid.GRID_STATUS_COLLECT or ArmyStateOnGrid.GRID_STATUS_SALVAGE => MapArmyController.ARMY_WORK,
        ArmyStateOnGrid.GRID_STATUS_TRAIN => MapArmyController.ARMY_DRILL,
        _ => MapArmyController.ARMY_SEARCH,
    };

    void ShowSigns()
    {
        var wanted = shown.Values.Where(static one => one.Army.Waiting).Select(static one => one.Army.Coord).Concat(contested.Keys).ToHashSet();
        foreach (var (coord, sign) in signs.ToArray())
        {
            if (wanted.Contains(coord)) continue;
            WorldMapManager.Instance.RemoveEffect(sign);
            signs.Remove(coord);
        }
        foreach (var coord in wanted)
        {
            if (signs.ContainsKey(coord)) continue;
            WorldMapManager.Instance.AddEffect(signs[coord] = new($"{coord}"));
            signs[coord].SetLocalPosition(map.GetUIPosByData((int)(coord >> 16), (int)(coord & ushort.MaxValue)));
        }
        names.Show(standing, Waits, signs, contested);
    }
}
