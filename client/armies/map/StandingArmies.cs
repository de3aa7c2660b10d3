namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The figures of armies that stay on a tile. The first army that holds the tile stands on it. All others, and armies
/// that are waiting for another fight, stand around it. Armies that guard a place with walls aren't visible.
/// </summary>
sealed class StandingArmies(TileMap map)
{
    /// <summary>The places around a tile in units of the map's plane: first its sides, then its corners.</summary>
    static readonly Vector3[] placesAroundTile =
    [
        new(230, 0, 0),
        new(-230, 0, 0),
        new(0, 230, 0),
        new(0, -230, 0),
        new(230, 230, 0),
        new(-230, -230, 0),
        new(-230, 230, 0),
        new(230, -230, 0),
    ];

    /// <summary>The factor by which armies stand farther out around the walls of a city.</summary>
    const float WallFactor = 2.1f;

    /// <summary>The direction towards the viewer.</summary>
    static readonly Vector3 towardsViewer = new(-1, -1, 0);

    /// <summary>
    /// The state of an army when its figures were created. It shows whether they must be replaced. The record's row
    /// can't be kept for this, because its values change in place, for example when the army is attacked.
    /// </summary>
    readonly record struct ArmyAppearance(
        uint Coord,
        ArmyStateOnGrid State,
        bool Waiting,
        bool IsWalled,
        (int, int, int, int) Look,
        MarchInfo.Relation Side,
        bool Simple
    )
    {
        public static ArmyAppearance Of(ArmyPosBase army) =>
            new(
                army.Coord,
                army.State,
                IsWaiting(army),
                HasWalls(army),
                army.Look,
                API.MapRelationTools.GetMarchRelation(army),
                API.Setting.SimpleMarchStyle
            );
    }

    /// <summary>The figures of one army.</summary>
    /// <param name="SoldierTypes">The soldier types when the figures were created. After a reconnect they can arrive
    /// later than the army's position.</param>
    /// <param name="Offset">The position relative to the centre of the tile, on the map's plane.</param>
    /// <param name="Parent">The object that holds the figures.</param>
    sealed record Figures(
        ArmyAppearance Army,
        GameDefine.SoldierType[] SoldierTypes,
        Vector3 Offset,
        SceneObject Parent,
        MarchFormation Formation
    );

    readonly Dictionary<string, Figures> figuresByArmy = [];

    /// <summary>
    /// The origin of each army: the last point of its route before the target, on the map's plane. The key is the
    /// army's UID.
    /// </summary>
    readonly Dictionary<string, Vector3> origins = [];

    readonly Dictionary<uint, ArmyFightDrawWaittingEffect> signs = [];
    readonly ArmyNames names = new(map);

    /// <summary>
    /// The number of waiting armies by tile, for tiles where the server sends nothing else about them. 0 when even the
    /// number is unknown.
    /// </summary>
    readonly Dictionary<uint, int> waitingCounts = [];

    IReadOnlyCollection<ArmyPosBase> standing = [];

    /// <summary>
    /// Creates and removes figures where something has changed. An army without a free place appears once another one
    /// leaves.
    /// </summary>
    public void Show(IReadOnlyCollection<ArmyPosBase> armies)
    {
        var armiesByUid = armies
            .Where(static army => army.State > ArmyStateOnGrid.GRID_STATUS_NULL)
            .ToDictionary(static army => army.strArmyUID);
        standing = armiesByUid.Values;
        foreach (var (uid, figures) in figuresByArmy.ToArray())
        {
            if (
                armiesByUid.TryGetValue(uid, out var army)
                && ArmyAppearance.Of(army) == figures.Army
                && army.soldierTypes.AsSpan().SequenceEqual(figures.SoldierTypes)
            )
                continue;
            figures.Formation.Destroy();
            EngineObject.Destroy(figures.Parent);
            figuresByArmy.Remove(uid);
        }
        foreach (var (uid, army) in armiesByUid)
            if (
                !figuresByArmy.ContainsKey(uid)
                && (IsWaiting(army) || !HasWalls(army))
                && FindFreePlace(army) is { } offset
            )
                figuresByArmy[uid] = AddFigures(army, offset);
        ShowSigns();
    }

    /// <summary>
    /// Remembers where an army comes from, because it takes the free place that is nearest to that point.
    /// </summary>
    public void RememberOrigin(MarchInfo march)
    {
        if (march.points is [.., var previousPoint, _])
            origins[march.uniqueId] = map.GetUIPosByData((int)previousPoint.X, (int)previousPoint.Y);
    }

    /// <param name="count">The number of waiting armies, or 0 if it is unknown. Null when none is waiting any
    /// more.</param>
    public void SetWaitingCount(uint coord, int? count)
    {
        int? previousCount = waitingCounts.TryGetValue(coord, out var knownCount) ? knownCount : null;
        if (previousCount == count)
            return;
        if (count is { } newCount)
            waitingCounts[coord] = newCount;
        else
            waitingCounts.Remove(coord);
        ShowSigns();
    }

    public void Clear()
    {
        waitingCounts.Clear();
        Show([]);
    }

    Vector3? FindFreePlace(ArmyPosBase army)
    {
        var takenPlaces = figuresByArmy
            .Values.Where(other => other.Army.Coord == army.Coord)
            .Select(static other => other.Offset)
            .ToList();
        if (!IsWaiting(army) && !takenPlaces.Contains(default))
            return default(Vector3);
        var tile = map.GetUIPosByData(army.nPosX, army.nPosY);
        var origin = origins.GetValueOrDefault(army.strArmyUID, tile);
        // The upper places would be on the roof of a trade house, where armies of many players meet.
        var isHarbour = TradePlaces.FindAt(new(army.nPosX, army.nPosY)) is not null;
        return placesAroundTile
            .Where(place => !isHarbour || place.Y <= 0)
            .Select(place => HasWalls(army) ? WallFactor * place : place)
            .Except(takenPlaces)
            .OrderBy(place => Vector3.Distance(tile + place, origin))
            .Cast<Vector3?>()
            .FirstOrDefault();
    }

    /// <summary>Returns whether the army is waiting for its next fight. An army that is being attacked isn't.</summary>
    static bool IsWaiting(ArmyPosBase army) => IsFighting(army) && army.bHighlight;

    /// <summary>Returns whether the tile has walls. An army that guards it is then inside and not visible.</summary>
    static bool HasWalls(ArmyPosBase army) =>
        WorldMapManager.Instance.WorldBuild.GetBuildInfo(army.Coord) is { HasWalls: true };

    static bool IsFighting(ArmyPosBase army) => army.State == ArmyStateOnGrid.GRID_STATUS_BATTLE;

    Figures AddFigures(ArmyPosBase army, Vector3 offset)
    {
        var parent = new SceneObject("Watch", map.GetCustomLayer("March", MarchObject.LayerDepth).Transform)
        {
            Layer = Regin.UILayer,
        };
        // The army that holds a bridge stands on its road, all others stay beside it on the water.
        var road = offset == default ? MarchRoute.GetBridgeRoad(army.nPosX, army.nPosY) : null;
        parent.Transform.LocalPosition = map.GetUIPosByData(army.nPosX, army.nPosY) + offset + (road?.Place ?? default);
        var appearance = ArmyAppearance.Of(army);
        var formation = new MarchFormation(
            new()
            {
                relation = appearance.Side,
                soldierTypes = army.soldierTypes,
                marchStyleID = (short)army.marchStyleID,
                marchStyleLv = (short)army.marchStyleLv,
                boatStyle = (short)army.boatStyle,
                boatLv = (short)army.boatLv,
            },
            parent.Transform,
            figuresByArmy.Count
        )
        {
            IsStationary = true,
        };
        // Armies beside a tile face it.
        var facedPoint = map.UIPosToWorldPos(default);
        if (road is { } bridge)
            facedPoint = map.UIPosToWorldPos(bridge.Front);
        else if (offset == default)
            facedPoint += towardsViewer;
        formation.Play(map.UIPosToWorldPos(offset), facedPoint, GetAnimation(army), isNarrow: road is not null);
        formation.ShowOnTerrain(new(army.nPosX, army.nPosY), isOnBridge: road is not null);
        return new(appearance, army.soldierTypes, offset, parent, formation);
    }

    /// <summary>Returns the animation for what the army is doing.</summary>
    static string GetAnimation(ArmyPosBase army) =>
        army.State switch
        {
            ArmyStateOnGrid.GRID_STATUS_BATTLE => IsWaiting(army)
                ? MapArmyController.ARMY_STAND
                : MapArmyController.ARMY_ATTACK,
            ArmyStateOnGrid.GRID_STATUS_DEFEND or ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND =>
                MapArmyController.ARMY_STAND,
            ArmyStateOnGrid.GRID_STATUS_COLLECT or ArmyStateOnGrid.GRID_STATUS_SALVAGE => MapArmyController.ARMY_WORK,
            ArmyStateOnGrid.GRID_STATUS_TRAIN => MapArmyController.ARMY_DRILL,
            _ => MapArmyController.ARMY_SEARCH,
        };

    void ShowSigns()
    {
        var tilesWithSign = figuresByArmy
            .Values.Where(static figures => figures.Army.Waiting)
            .Select(static figures => figures.Army.Coord)
            .Concat(waitingCounts.Keys)
            .ToHashSet();
        foreach (var (coord, sign) in signs.ToArray())
        {
            if (tilesWithSign.Contains(coord))
                continue;
            WorldMapManager.Instance.RemoveEffect(sign);
            signs.Remove(coord);
        }
        foreach (var coord in tilesWithSign)
        {
            if (signs.ContainsKey(coord))
                continue;
            var newSign = new ArmyFightDrawWaittingEffect($"{coord}");
            signs[coord] = newSign;
            WorldMapManager.Instance.AddEffect(newSign);
            var (x, y) = PackedTile.Unpack(coord);
            newSign.SetLocalPosition(map.GetUIPosByData(x, y));
        }
        names.Show(standing, IsWaiting, signs, waitingCounts);
    }
}
