using Common;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.MarchType;

namespace Server.Features;

// The arrival of armies, and their fights.
partial class MarchFeature
{
    /// <summary>The length of a fight in which no other player is involved.</summary>
    const long FightSeconds = 3;

    /// <summary>
    /// The length of a fight against other players or for a place that somebody else holds. It is longer, so that both
    /// sides can watch.
    /// </summary>
    const long BattleSeconds = 10;

    /// <summary>The pause after a draw, before the armies fight again.</summary>
    const long DrawSeconds = 60;

    const int MaxDraws = 3;

    void Arrive(Player player, March march)
    {
        if (Armies.Of(player, march.ArmyUid) is not { } army)
            march.Table.Remove(march);
        else if (!Armies.IsLed(army))
            BringHome(player, army);
        else
        {
            var place = MarchRoute.Of(march).Target;
            var purpose = march.Purpose;
            if (purpose == PURPOSE_TYPE_RETURN)
                ComeHome(player, army, march, place);
            else if (VoyageLeg.Of(purpose) is { } leg)
            {
                march.Table.Remove(march);
                server.Rules.Feature<FleetFeature>().Land(player, army, leg, place);
            }
            // The situation may have changed since the army set out, for example because another player has taken the
            // place.
            else if (RefusalAt(player, army, march, place, Targets.RefusalOnTheWay) is { } refusal)
                TurnBack(player, army, march, place, refusal);
            else
                ActAtTarget(player, army, march, place, purpose);
        }
    }

    void ComeHome(Player player, Army army, March march, (int X, int Y) place)
    {
        Freight.Unload(player, army, march.Load);
        EndAtHome(army, march);
        // If the army has got another home in the meantime, for example because its fort has fallen, it goes on to
        // that one.
        if (place != HomeTileOf(army))
            SendHomeFrom(player, army, place);
    }

    void TurnBack(Player player, Army army, March march, (int X, int Y) place, string refusal)
    {
        TellRefusal(player, march.Purpose, place, refusal);
        SendBack(player, army, march, march.Load);
    }

    void TellRefusal(Player player, MarchType purpose, (int X, int Y) place, string refusal)
    {
        // When armies march together and one of them wins, the others arrive at a place that their side already holds,
        // or that is gone. Tell their players of the victory, and not that the army was refused.
        if (purpose.IsAttack() && (refusal == MarchRefusals.AlreadyOurs || HasAlliedVictory(player, place)))
            News.Tell(server, player, "March_WonAlready", place.X, place.Y);
        else
            News.Tell(server, player, "March_TurnedBack", place.X, place.Y, News.Text(refusal));
    }

    /// <summary>
    /// Returns whether an army of the player or an ally is on its way home from a victory at a place.
    /// </summary>
    bool HasAlliedVictory(Player player, (int X, int Y) place) =>
        server.World.Players.Any(ally =>
            Alliances.AreAllies(player, ally)
            && ally.Role.Marches.Exists(march =>
                march.FightResult == FightResultType.Win && MarchRoute.Of(march).Start == place
            )
        );

    void ActAtTarget(Player player, Army army, March march, (int X, int Y) place, MarchType purpose)
    {
        switch (purpose)
        {
            case PURPOSE_TYPE_FIGHT or PURPOSE_TYPE_STORM or PURPOSE_TYPE_SWEEP:
                // The march "arrives" a second time when the fight ends.
                if (march.SubState != SubMarchState.PURPOSE_SUB_TYPE_FIGHTING)
                    BeginFight(player, army, march, place);
                else
                    EndFight(player, army, march, place, purpose);
                break;
            case PURPOSE_TYPE_Defend or PURPOSE_TYPE_BUILD_FORT:
                StationArmy(player, army, march, place, purpose);
                break;
            case PURPOSE_TYPE_TRANSFER:
                MoveIn(player, army, march, place);
                break;
            case PURPOSE_TYPE_SEA_DEFEND:
                march.Table.Remove(march);
                StandingArmies.Add(player, army, place, purpose);
                army.MoveStatus = ARMY_DYNAMIC_STATUS_TRADE_SEA_DEFEND;
                army.PredictTime = 0;
                break;
            case PURPOSE_TYPE_PVP:
                if (!new Assault(server, player, army, SendHome).Duel(place))
                    server.Sessions.GetValueOrDefault(player)?.Refuse("March_NobodyHome");
                SendBack(player, army, march);
                break;
            case PURPOSE_TYPE_ALLIANCETRANSPORT:
                DeliverGoods(player, army, march, place);
                break;
            default:
                march.Table.Remove(march);
                if (ArmyWork.Of(purpose) is { } work)
                    server.Rules.Feature<ArmyWorkFeature>().Begin(player, army, work, place, march.Rounds);
                else if (purpose.IsExplorerMarch())
                    server.Rules.Feature<ExplorerFeature>().Begin(player, army, purpose, place);
                break;
        }
    }

    /// <summary>Stations an army at a place, as a garrison or to help with building work.</summary>
    void StationArmy(Player player, Army army, March march, (int X, int Y) place, MarchType purpose)
    {
        march.Table.Remove(march);
        StandingArmies.ResumeDuty(army, StandingArmies.Add(player, army, place, purpose));
        army.PredictTime = 0;
        if (purpose == PURPOSE_TYPE_Defend && Cities.At(server, place.X, place.Y)?.Owner is { } host && host != player)
            News.Tell(server, host, "March_Helper", player.Name, place.X, place.Y);
        if (purpose != PURPOSE_TYPE_BUILD_FORT)
            return;
        if (Forts.At(server.World, place.X, place.Y) is { } site)
            server.Rules.Feature<FortFeature>().Help(site, player, army);
        else
            server.Rules.Feature<EstateFeature>().Help(place.X, place.Y, player, army);
    }

    /// <summary>
    /// Makes a fort or another city of the player the army's home. If the city has no free slot, the army turns back.
    /// </summary>
    void MoveIn(Player player, Army army, March march, (int X, int Y) place)
    {
        if (Forts.At(server.World, place.X, place.Y) is { } fort)
        {
            EndAtHome(army, march);
            server.Rules.Feature<FortFeature>().MoveIn(player, army, fort);
            return;
        }
        var city = Cities.At(server, place.X, place.Y)!;
        var oldCity = army.CityUID;
        if (!Armies.Move(player, army, player.City(city.State!.CityUid)!))
        {
            TurnBack(player, army, march, place, MarchRefusals.NoFreeSlot);
            return;
        }
        EndAtHome(army, march);
        server.Rules.Feature<FortFeature>().OnMovedOut(player, army, oldCity);
        server.Events.Tell(player, GameEvent.ArmyMoved, army.Uid);
    }

    void DeliverGoods(Player player, Army army, March march, (int X, int Y) place)
    {
        var store = Freight.At(server, place.X, place.Y)!;
        var load = march.Load;
        var remainingLoad = Freight.Deliver(server, player, store, load);
        if (remainingLoad != load && Cities.At(server, place.X, place.Y)?.Owner != player)
            server.Events.Tell(player, GameEvent.GoodsCarried);
        if (remainingLoad.Length > 0)
            News.Tell(server, player, "March_GoodsLeft", place.X, place.Y);
        SendBack(player, army, march, remainingLoad);
    }

    /// <summary>Ends a march at the army's home.</summary>
    static void EndAtHome(Army army, March march)
    {
        march.Table.Remove(march);
        army.MoveStatus = ARMY_DYNAMIC_STATUS_NULL;
        army.PredictTime = 0;
    }

    void BeginFight(Player player, Army army, March march, (int X, int Y) place)
    {
        var defenders = march.Purpose.IsAttack() ? Defenders.SentTo(server, player, place) : [];
        var isAgainstPlayer =
            defenders.Count > 0 || Targets.IsHeld(server, place) && Cities.HolderOrLeaderOf(server, place) != player;
        army.MoveStatus = ARMY_DYNAMIC_STATUS_FIGHT;
        march.SubState = SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;
        march.Arrival = server.Clock.Now + (isAgainstPlayer ? BattleSeconds : FightSeconds);
        foreach (var (owner, defender) in defenders)
        {
            defender.MoveStatus = ARMY_DYNAMIC_STATUS_FIGHT;
            StandingArmies.Of(owner, defender)!.StateOnTheTile = ArmyStateOnGrid.GRID_STATUS_BATTLE;
        }
    }

    void EndFight(Player player, Army army, March march, (int X, int Y) place, MarchType purpose)
    {
        var outcome = Fight(player, army, purpose, place);
        if (outcome != Outcome.Drawn)
        {
            SendBack(player, army, march, hasWon: outcome == Outcome.Won);
            return;
        }
        march.Table.Remove(march);
        var stay = StandingArmies.Add(player, army, place, purpose);
        stay.Sought = march.Sought;
        WaitForNextFight(army, stay);
    }

    Outcome Fight(Player player, Army army, MarchType purpose, (int X, int Y) place)
    {
        var assault = new Assault(server, player, army, SendHome);
        return purpose == PURPOSE_TYPE_SWEEP ? assault.Sweep(place) : assault.Fight(place);
    }

    // ---------- draws

    /// <summary>Returns whether an army can fight again after a draw, which it does only a few times.</summary>
    /// <param name="stay">The army's stay at the place, or null if it has only just arrived.</param>
    public static bool FightsAgain(StandingArmy? stay) => (stay?.Draws ?? 0) < MaxDraws;

    void WaitForNextFight(Army army, StandingArmy stay)
    {
        stay.Draws += 1;
        stay.EndTime = server.Clock.Now + DrawSeconds;
        army.MoveStatus = ARMY_DYNAMIC_STATUS_FIGHT_CD;
        army.PredictTime = stay.EndTime;
    }

    /// <summary>
    /// Decides what an army does when its time on a tile is over: it goes home after its work, or fights again after a
    /// draw.
    /// </summary>
    void FinishStay(Player player, StandingArmy stay)
    {
        if (Armies.Of(player, stay.ArmyUid) is not { } army)
        {
            stay.Table.Remove(stay);
            return;
        }
        // An army that was attacked at work has to finish that fight first.
        if (Armies.IsFighting(army))
            return;
        var purpose = stay.Purpose;
        var place = StandingArmies.PlaceOf(stay);
        if (purpose.IsExplorerMarch())
        {
            server.Rules.Feature<ExplorerFeature>().Finish(player, army, purpose, place);
            SendHome(player, army);
            return;
        }
        if (ArmyWork.Of(purpose) is not null || !Armies.IsLed(army))
        {
            SendHome(player, army);
            return;
        }
        if (RefusalAt(player, army, stay, place, Targets.RefusalOfStanding) is { } refusal)
        {
            TellRefusal(player, purpose, place, refusal);
            SendHome(player, army);
            return;
        }
        var outcome = Fight(player, army, purpose, place);
        if (outcome == Outcome.Drawn && FightsAgain(stay))
            WaitForNextFight(army, stay);
        else
            SendHome(player, army, hasWon: outcome == Outcome.Won);
    }
}
