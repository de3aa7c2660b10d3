using Common;
using Server.World;

namespace Server.Features;

/// <summary>The battle reports that players share in the chat.</summary>
static class SharedReports
{
    /// <summary>
    /// Returns the report that a client wants to share, with the server's own data, or null if the player can't share
    /// it. From then on, everybody can read it.
    /// </summary>
    /// <param name="request">A <see cref="SharedReport"/> with the ids of the battle and of the report's owner. The
    /// second is empty if it is the player.</param>
    public static SharedReport? Share(Player player, string request)
    {
        if (SharedReport.Read<SharedReport>(request) is not { } wanted)
            return null;
        var arenaReport = player.Role.ArenaReports.Find(report => report.BattleUid == wanted.BattleUID);
        var owner = arenaReport is not null ? player : FindOwner(player, wanted);
        if (
            owner is null
            || (arenaReport ?? BattleReports.Find(owner, wanted.BattleUID)) is not { } report
            || BattleReports.SavedBattleOf(owner, wanted.BattleUID) is not { } battle
        )
            return null;
        battle.Shared = true;
        return Describe(report, owner, isFromArena: arenaReport is not null);
    }

    /// <summary>
    /// Returns the player whose report may be shared: the player's own, one that its owner has already shared, or an
    /// ally's.
    /// </summary>
    static Player? FindOwner(Player player, SharedReport wanted)
    {
        if (BattleReports.SavedBattleOf(player, wanted.BattleUID) is not null)
            return player;
        if (
            player.World.PlayerBy(wanted.SenderUID) is { } owner
            && BattleReports.SavedBattleOf(owner, wanted.BattleUID)?.Shared == true
        )
            return owner;
        return player.World.Players.FirstOrDefault(ally =>
            Alliances.AreAllies(player, ally) && BattleReports.SavedBattleOf(ally, wanted.BattleUID) is not null
        );
    }

    static SharedReport Describe(ReportRow report, Player owner, bool isFromArena)
    {
        var fields = report.ReportText.Split(BattleReportText.Separator);
        var hasAttacked = report.SubType == ShowAttack.Attack;
        var ownStart = hasAttacked ? 0 : BattleReportText.SideFields;
        var enemyStart = hasAttacked ? BattleReportText.SideFields : 0;
        // The name of an NPC army is a text key. It gets a mark that no player's name can contain, so that clients
        // translate only such names.
        var isAgainstNpc = hasAttacked && fields[(int)ReportBattleField.IsNpc] == "1";
        var enemyName = Enemy(ReportSideField.Name);
        return new()
        {
            SenderUID = owner.Uid,
            BattleUID = report.BattleUid,
            BattleSubType = report.SubType,
            Result = report.Result,
            Attack = Own(ReportSideField.Name),
            AttackGuild = Own(ReportSideField.Alliance),
            AttackHero = Own(ReportSideField.Leader),
            AF = int.Parse(Own(ReportSideField.Formation)),
            ASS = int.Parse(Own(ReportSideField.SoldiersBefore)),
            Defend = isAgainstNpc ? PlayerNames.Key(enemyName) : enemyName,
            DefendGuild = Enemy(ReportSideField.Alliance),
            DefendHero = Enemy(ReportSideField.Leader),
            DF = int.Parse(Enemy(ReportSideField.Formation)),
            DSS = int.Parse(Enemy(ReportSideField.SoldiersBefore)),
            ChatContentFrom = isFromArena ? SharedReport.Arena : 0,
            D = int.Parse(fields[(int)ReportBattleField.StepMilliseconds]),
        };

        string Own(ReportSideField field) => fields[ownStart + (int)field];
        string Enemy(ReportSideField field) => fields[enemyStart + (int)field];
    }
}
