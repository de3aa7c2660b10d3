namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The effects on the target tiles of marches: a flag for each side, dust during a fight, and the result of the fight.
/// </summary>
sealed class MarchMarks(TileMap map)
{
    const float FlagSeconds = 3;

    readonly Dictionary<string, DynamicEffect> effects = [];

    /// <summary>Creates missing effects and removes those that are no longer needed.</summary>
    /// <param name="endedMarch">A march that has just ended. Its flag stays for a few seconds.</param>
    public void Show(IReadOnlyCollection<MarchObject> marches, MarchObject? endedMarch = null)
    {
        var neededIds = new HashSet<string>();
        foreach (var march in marches)
        {
            if (HasFlag(march.data.eventType))
                ShowFlag(march, neededIds);
            if (march.IsFighting && neededIds.Add($"{march.tileId}"))
                Add($"{march.tileId}", march, static id => new ArmyFightEffect(id));
        }
        foreach (var (id, effect) in effects.ToArray())
        {
            if (neededIds.Contains(id))
                continue;
            effects.Remove(id);
            if (endedMarch is not null && id == GetFlagId(endedMarch))
                effect.ResetTime(FlagSeconds);
            else
                WorldMapManager.Instance.RemoveEffect(effect);
        }
    }

    static string GetFlagId(MarchObject march) => $"MarchFlag{GetSide(march.data)}{march.tileId}";

    void ShowFlag(MarchObject march, HashSet<string> neededIds)
    {
        var id = GetFlagId(march);
        var side = GetSide(march.data);
        if (!neededIds.Add(id))
            return;
        if (!effects.ContainsKey(id))
            WorldMapManager.Instance.RemoveEffect<MarchFlagEffect>(id);
        Add(id, march, id => new MarchFlagEffect(id, side));
        // Set the position each time, because it depends on whether there is a building on the tile.
        var hasBuilding = WorldMapManager.Instance.WorldBuild.GetBuildInfo(march.tileId) is not null;
        effects[id]
            .SetLocalPosition(
                map.GetUIPosByData((int)march.data.endDataPos.X, (int)march.data.endDataPos.Y)
                    + GetFlagOffset(side, hasBuilding)
            );
    }

    /// <summary>
    /// Returns a flag's offset from the centre of the tile, in units of the map's plane. Flags stand in front of the
    /// centre, below the effect of a fight: allies left, the player in the middle, enemies right, and farther apart
    /// where there is a building.
    /// </summary>
    static Vector3 GetFlagOffset(MarchFlagEffect.Side side, bool hasBuilding) =>
        new Vector3(70, -70, 0)
        + side switch
        {
            MarchFlagEffect.Side.Mine => default,
            MarchFlagEffect.Side.Alliance => new Vector3(-1, -1, 0) * (hasBuilding ? 69 : 49),
            _ => new Vector3(1, 1, 0) * (hasBuilding ? 80 : 67),
        };

    void Add(string id, MarchObject march, Func<string, DynamicEffect> create)
    {
        if (effects.ContainsKey(id))
            return;
        effects[id] = create(id);
        PlaceEffect(effects[id], (int)march.data.endDataPos.X, (int)march.data.endDataPos.Y);
    }

    void PlaceEffect(DynamicEffect effect, int x, int y)
    {
        WorldMapManager.Instance.AddEffect(effect);
        effect.SetLocalPosition(map.GetUIPosByData(x, y));
    }

    static bool HasFlag(MarchType purpose) =>
        purpose
            is MarchType.PURPOSE_TYPE_FIGHT
                or MarchType.PURPOSE_TYPE_SWEEP
                or MarchType.PURPOSE_TYPE_STORM
                or MarchType.PURPOSE_TYPE_AUTO_EXPEDITION;

    /// <summary>
    /// Returns whose flag a march has. An ally's march has the flag of allies even if its <see
    /// cref="MarchInfo.relation"/> is that of an enemy, because it attacks the player or goes to the island.
    /// </summary>
    static MarchFlagEffect.Side GetSide(MarchInfo march)
    {
        if (march.relation == MarchInfo.Relation.REL_TYPE_MINE)
            return MarchFlagEffect.Side.Mine;
        return march.allianceName.Length > 0 && march.allianceName == API.Role.GuildName
            ? MarchFlagEffect.Side.Alliance
            : MarchFlagEffect.Side.Enemy;
    }

    /// <summary>Shows the result of a fight. It replaces the result of an earlier fight on the same tile.</summary>
    public void ShowResult(WorldFightState? fight)
    {
        if (fight is null)
            return;
        var id = $"{PackedTile.Pack(fight.x, fight.y)}";
        WorldMapManager.Instance.RemoveEffect<ArmyFightResultEffect>(id);
        PlaceEffect(new ArmyFightResultEffect(id, fight.fightResult), fight.x, fight.y);
        API.Sound.PlayUIAudio(
            fight.fightResult switch
            {
                FightResultType.Win => "World_Battle_Win",
                FightResultType.Draw => "World_Battle_Draw",
                _ => "World_Battle_Lose",
            }
        );
    }
}
