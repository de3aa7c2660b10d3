using Server.Features;

/// <summary>What a player gets besides his work: treasures of the day, activities, wheels and exchange.</summary>
public sealed class GiftsJourney : ServerJourney
{
    const int Silver = 2;

    T Ask<T>(Func<Server.World.Player, T> question) => Server.Loop.Ask(() => question(Server.World.Players.Single()));
    long Money(int kind) => Ask(player => Purse.Money(player, kind).Long("value"));

    [Fact]
    public void Treasures_are_laid_anew_and_activities_pay()
    {
        BeginNewRole();
        Player.Wait(2);
        API.UIService.Open<OperationActivityService>(VarStores.Of(ACT_DYNAMIC_TYPE.TreasureWelfare));
        Player.Until("TreasurePart/BtnFree");
        Player.Wait(1);
        Picture("treasures");
        var places = Places();
        Player.Tap("TreasurePart/BtnFree");
        Player.Until("TreasurePart/BtnCost");
        Assert.NotEqual(places, Places());
        Player.Wait(1);
        Player.Do("key escape");
        Player.Wait(0.5);
        Player.Tap("TreasurePart/BtnCost");
        Player.Until("TreasurePart/Notice");
        Player.Wait(1);
        Player.Do("key escape");

        // The answer is lost with the connection: the player sees what he has.
        Ask(player =>
        {
            for (var i = 0; i < 3; i++) Server.Events.Tell(player, global::Server.GameEvent.FightWon);
            return 0;
        });
        Player.Wait(1);
        API.UIService.Running<OperationActivityService>()!.SelectIndex(ACT_DYNAMIC_TYPE.DYNAMIC_ACT_TYPE_BATTLE);
        Player.Until("ActivityDetailLoopScrollItem/BtnGo");
        Player.Wait(1);
        Picture("activity");
        var copper = Money(1);
        Player.Tap("1136,252");
        Player.Until(() => Money(1) == copper + 1000, "No reward came");
        Player.Cut(static () => { });
        Player.Wait(2);
        Picture("activity-taken");
        Assert.Equal(copper + 1000, Money(1));
    }

    string Places() => Server.Loop.Ask(() => string.Join(' ', Server.World.Only("frontier").Table("treasure_rec").Rows.Select(static row => $"{row["x"]},{row["y"]}")));
}
