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
    /// <summary>They look towards the player.</summary>
    static readonly Vector3 front = new(-1, -1, 0);

    /// <param name="Men">Whom it had when it came: after a lost connection they are known later than their place.</param>
    sealed record Shown(ArmyPosBase Army, GameDefine.SoldierType[] Men, Vector3 Stand, SceneObject Place, MarchFormation Soldiers);

    readonly Dictionary<string, Shown> shown = [];
    /// <summary>Where each army came from last, as a place on the map's plane.</summary>
    readonly Dictionary<string, Vector3> origins = [];
    readonly Dictionary<uint, ArmyFightDrawWaittingEffect> signs = [];
    /// <summary>Whose armies stand on each tile.</summary>
    readonly Dictionary<uint, AtlasText> names = [];
    /// <summary>Tiles of which only the number of waiting armies is known.</summary>
    readonly HashSet<uint> contested = [];

    /// <summary>Only what has changed comes or goes. An army that finds no room waits until another leaves.</summary>
    public void Show(IReadOnlyCollection<ArmyPosBase> armies)
    {
        var standing = armies.Where(static army => army.State > ArmyStateOnGrid.GRID_STATUS_NULL).ToDictionary(static army => army.strArmyUID);
        foreach (var (uid, before) in shown.ToArray())
        {
            if (standing.TryGetValue(uid, out var still)
                && (still.Coord, still.State, Waits(still)) == (before.Army.Coord, before.Army.State, Waits(before.Army))
                && still.soldierTypes.AsSpan().SequenceEqual(before.Men)) continue;
            before.Soldiers.Destroy();
            EngineObject.Destroy(before.Place);
            shown.Remove(uid);
        }
        foreach (var (uid, army) in standing)
            if (!shown.ContainsKey(uid) && FreeStand(army) is { } stand) shown[uid] = Add(army, stand);
        ShowSigns();
        ShowNames(standing.Values);
    }

    /// <summary>Whoever keeps the tile gives his name, with the number of all armies there.</summary>
    void ShowNames(IReadOnlyCollection<ArmyPosBase> standing)
    {
        // In heights of the text, over their heads, over the masts of their ships, and over the sign of those who wait.
        const float aboveHeads = -3.2f, aboveMasts = -4.8f, aboveSign = -7.4f;
        var places = standing.ToLookup(static army => army.Coord);
        foreach (var (coord, gone) in names.ToArray())
        {
            if (places.Contains(coord)) continue;
            EngineObject.Destroy(gone.Owner);
            names.Remove(coord);
        }
        foreach (var place in places)
        {
            var first = place.MinBy(static army => (Waits(army), army.State))!;
            if (!names.TryGetValue(place.Key, out var name))
            {
                names[place.Key] = name = MapText.Add("Armies", map.GetCustomLayer("March", MarchObject.LayerDepth).Transform);
                name.Depth = int.MaxValue;
                TileMap.SetUpright(name.Transform);
                name.Transform.LocalPosition = map.GetUIPosByData(first.nPosX, first.nPosY);
            }
            name.Pivot = new(0.5f, signs.ContainsKey(place.Key) ? aboveSign
                : WorldMapManager.Instance.GetTileByDataCoord(first.nPosX, first.nPosY) is { } tile && TilePicture.IsWater(tile) ? aboveMasts : aboveHeads);
            var own = first.playerName == API.Role.Name;
            var hidden = !own && RuinsBattleDataService.Hides(first.nPosX, first.nPosY);
            var owner = hidden ? API.Text.GetUIString("UI_QuestionMask") : first.playerName;
            var all = place.Count() is > 1 and var count ? $"{owner} × {count}" : owner;
            name.Text = WorkOf(first.State) is { } work ? Wording.Said(all, API.Text.GetUIString("ArmyDynamicStatus" + (int)work)) : all;
            name.Color = own ? MapText.Own : MapText.Pale(API.MapRelationTools.GetSceneRelationColor(first.nPosX, first.nPosY, first.allianceName,
                first.playerName, first.playerId, TileAds.GRID_BELONG_NULL));
        }
    }

    /// <summary>What an army does there besides keeping the place, if it does.</summary>
    static ARMY_DYNAMIC_STATUS? WorkOf(ArmyStateOnGrid state) => state switch
    {
        ArmyStateOnGrid.GRID_STATUS_COLLECT => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_COLLECT,
        ArmyStateOnGrid.GRID_STATUS_TRAIN => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DRILL,
        ArmyStateOnGrid.GRID_STATUS_SEARCH => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SEARCH,
        ArmyStateOnGrid.GRID_STATUS_SALVAGE => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SALVAGE,
        ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_SEA_DEFEND,
        ArmyStateOnGrid.GRID_STATUS_SEC_SINGULARITY => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SINGULARITY,
        ArmyStateOnGrid.GRID_STATUS_SINGULARITY_HUNT => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_HUNT,
        ArmyStateOnGrid.GRID_STATUS_SINGULARITY_SECRETS => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SECRETS,
        ArmyStateOnGrid.GRID_STATUS_SINGULARITY_ADDRESSING => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_ADDRESSING,
        ArmyStateOnGrid.GRID_STATUS_SINGULARITY_PROBE => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_PROBE,
        _ => null,
    };

    /// <summary>Who gathers something swings his arms, who trains lifts his weapon.</summary>
    static string MovesOf(ArmyStateOnGrid state) => state switch
    {
        ArmyStateOnGrid.GRID_STATUS_BATTLE => MapArmyController.ARMY_ATTACK,
        ArmyStateOnGrid.GRID_STATUS_COLLECT or ArmyStateOnGrid.GRID_STATUS_SALVAGE => MapArmyController.ARMY_WORK,
        ArmyStateOnGrid.GRID_STATUS_TRAIN => MapArmyController.ARMY_DRILL,
        _ => MapArmyController.ARMY_STAND,
    };

    /// <summary>Armies take the stand that is nearest to where they came from.</summary>
    public void Note(MarchInfo march)
    {
        if (march.points is [.., var before, _]) origins[march.uniqueId] = map.GetUIPosByData((int)before.X, (int)before.Y);
    }

    public void Contest(uint coord, bool on)
    {
        if (on ? contested.Add(coord) : contested.Remove(coord)) ShowSigns();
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
        return around.Except(taken).OrderBy(stand => Vector3.Distance(tile + stand, origin)).Cast<Vector3?>().FirstOrDefault();
    }

    /// <summary>For its next fight. Whoever defends a tile fights without an end.</summary>
    static bool Waits(ArmyPosBase army) => Fights(army) && army.lEndTime > 0;
    static bool Fights(ArmyPosBase army) => army.State == ArmyStateOnGrid.GRID_STATUS_BATTLE;

    Shown Add(ArmyPosBase army, Vector3 stand)
    {
        var place = new SceneObject("Watch", map.GetCustomLayer("March", MarchObject.LayerDepth).Transform) { Layer = Regin.UILayer };
        place.Transform.LocalPosition = map.GetUIPosByData(army.nPosX, army.nPosY) + stand;
        var own = army.playerName == API.Role.Name;
        var soldiers = new MarchFormation(new()
        {
            relation = own ? MarchInfo.Relation.REL_TYPE_MINE : MarchInfo.Relation.REL_TYPE_STRANGER,
            soldierTypes = army.soldierTypes,
            marchStyleID = (short)army.marchStyleID,
            marchStyleLv = (short)army.marchStyleLv,
            boatStyle = (short)army.boatStyle,
            boatLv = (short)army.boatLv,
        }, place.Transform, shown.Count) { Stands = true };
        // Who stands beside a tile looks at it.
        soldiers.Play(map.UIPosToWorldPos(stand), stand == default ? map.UIPosToWorldPos(default) + front : map.UIPosToWorldPos(default),
            Waits(army) ? MapArmyController.ARMY_STAND : MovesOf(army.State));
        if (army.State is ArmyStateOnGrid.GRID_STATUS_SEARCH or ArmyStateOnGrid.GRID_STATUS_SINGULARITY_PROBE) soldiers.LookRound();
        soldiers.GoOn(new(army.nPosX, army.nPosY));
        return new(army, army.soldierTypes, stand, place, soldiers);
    }

    void ShowSigns()
    {
        var wanted = shown.Values.Where(static one => Waits(one.Army)).Select(static one => one.Army.Coord).Concat(contested).ToHashSet();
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
    }
}
