using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// One side of a battle, as a report summarises it. <see cref="ReportSideField"/> explains the values.
/// </summary>
/// <param name="Name">The name of a player, or the text key of an army that the game controls.</param>
public sealed record BattleSide(
    int Formation,
    string Name,
    string Alliance,
    string Leader,
    int LeaderSuit,
    int LeaderLevel,
    int LeaderQuality,
    int LeaderStars,
    int SoldiersAfter,
    int SoldiersBefore,
    int SoldierType
)
{
    /// <summary>Describes a player's army. Call it before the fight, because the fight changes the army.</summary>
    /// <param name="soldiers">Returns the soldiers of each hero, if they aren't the hero's own.</param>
    /// <param name="level">The level that the heroes have in this fight, or 0 for their own.</param>
    /// <param name="leader">The hero to show for the army, if its leader doesn't fight.</param>
    public static BattleSide Of(
        Player player,
        Army army,
        Func<Hero, int>? soldiers = null,
        int level = 0,
        Hero? leader = null
    )
    {
        leader ??= Armies.HeroesOf(player, army).First();
        return new(
            army.Formation,
            player.Name,
            player.Role.GuildName,
            Leader: leader.Config,
            LeaderSuit: leader.CharacterSuitID,
            LeaderLevel: level > 0 ? level : leader.Level,
            LeaderQuality: leader.Color,
            LeaderStars: leader.Stage,
            SoldiersAfter: 0,
            SoldiersBefore: soldiers is null ? army.TotalCount : Armies.HeroesOf(player, army).Sum(soldiers),
            SoldierType: leader.SoldierLvType
        )
        {
            Story = BattleStory.Of(player, army, soldiers, level),
        };
    }

    /// <summary>Describes an army that the game controls.</summary>
    /// <param name="soldierFactor">Factor for the number of the army's soldiers.</param>
    public static BattleSide Of(PlainRow npcArmy, float soldierFactor = 1)
    {
        var chief = npcArmy.Inner[0];
        var card = GameTables.Get<HeroConfig>().Find(chief["Config"])!;
        return new(
            npcArmy.Int("FormationID"),
            Name: chief["Config"],
            Alliance: "",
            Leader: chief["Config"],
            LeaderSuit: card.CharacterSuitID,
            LeaderLevel: chief.Int("Level"),
            LeaderQuality: card.Color,
            LeaderStars: 0,
            SoldiersAfter: 0,
            SoldiersBefore: npcArmy.Inner.Sum(hero => Soldiers.CountOf(hero, soldierFactor)),
            SoldierType: Soldiers.OfGuard(chief)
        )
        {
            IsGuard = true,
            Story = BattleStory.Of(npcArmy, soldierFactor),
        };
    }

    /// <summary>
    /// Returns the same side with a player's name and flag, for example because guards fight for the player who holds
    /// the land.
    /// </summary>
    public BattleSide For(Player holder)
    {
        Story.UseFlagOf(holder);
        return this with
        {
            Name = holder.Name,
            Alliance = holder.Role.GuildName,
            IsGuard = false,
            KeepsLand = IsGuard || KeepsLand,
        };
    }

    /// <summary>A side without an army.</summary>
    public static BattleSide Nobody =>
        new(
            Formation: -1,
            Name: "",
            Alliance: "",
            Leader: "",
            LeaderSuit: 0,
            LeaderLevel: 0,
            LeaderQuality: 0,
            LeaderStars: 0,
            SoldiersAfter: 0,
            SoldiersBefore: 0,
            SoldierType: 0
        );

    /// <summary>Whether the army belongs to the game and fights for no player. Its name is a text key then.</summary>
    public bool IsGuard { get; init; }

    /// <summary>
    /// Whether only the game's guards or allies fight for the player who holds the land, and no army of that player.
    /// </summary>
    public bool KeepsLand { get; init; }

    /// <summary>The heroes of this side, and what they gain.</summary>
    public BattleStory Story { get; init; } = new([]);

    /// <summary>Returns the fields of this side in <see cref="BattleReportText"/>.</summary>
    internal IEnumerable<object> Write() =>
        BattleReportText.InOrder(
            new Dictionary<ReportSideField, object>
            {
                [ReportSideField.Formation] = Formation,
                [ReportSideField.Name] = Name,
                [ReportSideField.Alliance] = Alliance,
                [ReportSideField.Leader] = Leader,
                [ReportSideField.LeaderSuit] = LeaderSuit,
                [ReportSideField.LeaderLevel] = LeaderLevel,
                [ReportSideField.LeaderQuality] = LeaderQuality,
                [ReportSideField.LeaderStars] = LeaderStars,
                [ReportSideField.SoldiersAfter] = SoldiersAfter,
                [ReportSideField.SoldiersBefore] = SoldiersBefore,
                [ReportSideField.SoldierType] = SoldierType,
            }
        );
}
