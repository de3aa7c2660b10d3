/*
 * Keeps effects on the target tiles of marches in step with the current list of marches. Show
 * works out the ids that the whole list calls for, adds what is missing from the shown dictionary
 * and removes what is no longer called for, so it needs the full list on each call. ShowResult
 * works apart from this: its effects never enter that dictionary, so Show doesn't remove them.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>What marches bring to the tiles that they head for: a flag for each side, dust while they fight, and how it ended.</summary>
sealed class MarchMarks(TileMap map)
{
    /// <summary>In units of the map's plane.</summary>
    const float Apart = 70;

    readonly Dictionary<string, DynamicEffect> shown = [];

    /// <summary>Only what has changed comes or goes.</summary>
    public void Show(IReadOnlyCollection<MarchObject> marches)
    {
        var wanted = new HashSet<string>();
        foreach (var march in marches)
        {
            if (BearsFlag(march.data.eventType)) ShowFlag(march, wanted);
            // The id is the bare tile number, so several fighting marches on one tile share one
            // effect. This doesn't depend on the flag: a march of another type can still raise
            // dust.
            if (march.Fights && wanted.Add($"{march.tileId}")) Add($"{march.tileId}", march, static id => new ArmyFightEffect(id));
        }
        foreach (var (id, effect) in shown.ToArray())
        {
            if (wanted.Contains(id)) continue;
            WorldMapManager.Instance.RemoveEffect(effect);
            shown.Remove(id);
        }
    }

    /// <summary>
    /// Marches of one side to the same tile share an id and so one flag. The offset grows with the
    /// side's number: 2 would give (140, -140, 0), before the shift for a built tile.
    /// </summary>
    void ShowFlag(MarchObject march, HashSet<string> wanted)
    {
        var side = SideOf(march.data);
        var built = WorldMapManager.Instance.WorldBuild.GetBuildInfo((int)march.data.endDataPos.X, (int)march.data.endDataPos.Y) is not null;
        // Whatever is built or falls there moves it.
        var id = $"MarchFlag{side}{march.tileId}{(built ? "Built" : "")}";
        // Beside each other, when several sides come.
        if (wanted.Add(id))
            Add(id, march, id => new MarchFlagEffect(id, side), new Vector3(1, -1, 0) * Apart * (int)side + (built ? ClearOfWalls(side) : default));
    }

    /// <summary>
    /// These shifts run at right angles to the row in which the sides' flags stand.
    /// </summary>
    static Vector3 ClearOfWalls(MarchFlagEffect.Side side) => side switch
    {
        MarchFlagEffect.Side.Alliance => new(-20, -20, 0),
        MarchFlagEffect.Side.Enemy => new(13, 13, 0),
        _ => default,
    };

    void Add(string id, MarchObject march, Func<string, DynamicEffect> make, Vector3 beside = default)
    {
        if (shown.ContainsKey(id)) return;
        Place(shown[id] = make(id), (int)march.data.endDataPos.X, (int)march.data.endDataPos.Y, beside);
    }

    void Place(DynamicEffect effect, int x, int y, Vector3 beside = default)
    {
        WorldMapManager.Instance.AddEffect(effect);
        effect.SetLocalPosition(map.GetUIPosByData(x, y) + beside);
    }

    static bool BearsFlag(MarchType purpose) => purpose is MarchType.PURPOSE_TYPE_FIGHT or MarchType.PURPOSE_TYPE_SWEEP
        or MarchType.PURPOSE_TYPE_STORM or MarchType.PURPOSE_TYPE_AUTO_EXPEDITION;

    /// <summary>
    /// Two empty alliance names don't count as a match, so without a guild, other players without
    /// one are enemies.
    /// </summary>
    static MarchFlagEffect.Side SideOf(MarchInfo march)
    {
        if (march.playerName == API.Role.Name) return MarchFlagEffect.Side.Mine;
        return march.allianceName.Length > 0 && march.allianceName == API.Role.GuildName ? MarchFlagEffect.Side.Alliance : MarchFlagEffect.Side.Enemy;
    }

    /// <summary>A later fight there takes the place of the one before.</summary>
    public void ShowResult(WorldFightState? fight)
    {
        if (fight is null) return;
        var id = $"{MathTools.SpellInt((ushort)fight.x, (ushort)fight.y)}";
        WorldMapManager.Instance.RemoveEffect<ArmyFightResultEffect>(id);
        Place(new ArmyFightResultEffect(id, fight.fightResult), fight.x, fight.y);
        API.Sound.PlayUIAudio(fight.fightResult switch
        {
            FightResultType.Win => "World_Battle_Win",
            FightResultType.Draw => "World_Battle_Draw",
            _ => "World_Battle_Lose",
        });
    }
}
