/*
 * Checks that an offer of other soldiers outlives a closed game. The first game gives the hero,
 * sends the order and ends as soon as the question shows. The second starts only after the first
 * is disposed, must show the question without a new order, and then confirms it.
 */
using Ordovan.GameLogic.Net;

/// <summary>A player has paid for other soldiers, and leaves the game before deciding about them.</summary>
public sealed class SoldierOfferJourney : LongJourney
{
    const int Riders = 2101;
    const string Question = "ConfirmChangeSoldierPanel";
    const string Ilka = "Hero5007";

    /// <summary>
    /// Looks the hero up at each use, so every poll sees the running game's current data.
    /// </summary>
    static General Hero => API.DataService.Running<GeneralInfoService>()!.GetGeneralByID(Ilka)!;

    [Fact]
    public void An_unanswered_offer_of_soldiers_shows_again_after_a_restart()
    {
        using (var first = Start())
        {
            Newcomer.Arrive(first.Player);
            first.Player.Server!.Loop.Ask(() =>
                Rewards.Give(
                    first.Player.Server.World.Players.Single(),
                    [Rewards.One("RandomArmCard", 1), Rewards.One("Copper", 1_000_000), new(DropKind.Hero, Ilka, 1)]
                )
            );
            first.Player.Until(() => Hero is not null, "The hero did not arrive");
            first.Player.CloseAllWindows();
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE,
                new SoldierOrder { Hero = Hero.strUID, LevelType = Riders }
            );
            first.Player.Until(Question);
        }
        using var next = Start();
        Newcomer.Arrive(next.Player);
        next.Player.Until(Question);
        Picture("soldiers-asked-again");
        next.Player.Tap(Question + "/UI/sure");
        // The order named type 2101, and confirming must leave the hero with a different one.
        next.Player.Until(() => Hero.nSoldierLvType != Riders, "The hero still leads the old soldiers");
    }
}
