using Server.World;

/// <summary>
/// Tests of land with a special benefit: rare land helps its lord, and yards send cards to the members of an alliance.
/// </summary>
public sealed class RareLandTests : ServerTest
{
    const int Horses = 20;
    const int HammerYard = 101;
    const string Hammermen = "SoldierUpgrade13";

    readonly TempFolder folder = new();

    public override async Task DisposeAsync()
    {
        await server.DisposeAsync();
        folder.Dispose();
    }

    void Open(int kind, int level) =>
        server = new(
            new()
            {
                Places = new FlatPlaces { Resource = (kind, level), Open = true },
                FixedTime = TestClock.Start,
                Folder = folder.Path,
            }
        );

    /// <summary>Returns the place of the field that is this many tiles east of Anna's city.</summary>
    (int X, int Y) FieldEastOfAnna(int tiles) =>
        Ask(() =>
        {
            var city = server.Player("Anna").Role.Cities[0];
            return (city.X + tiles, city.Y);
        });

    /// <summary>Sends Anna's army to a field. Returns the text key of a refusal, or null.</summary>
    string? Attack(TestClient anna, (int X, int Y) field) =>
        anna.March(server.Arm("Anna", soldiers: 100_000), MarchType.PURPOSE_TYPE_FIGHT, field.X, field.Y);

    [Fact]
    public void Each_morning_the_yard_of_an_alliance_sends_its_members_a_card()
    {
        Open(HammerYard, level: 8);
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Ask(() => server.FoundAlliance("Owls", "Anna", "Bert"));
        Assert.Null(Attack(anna, FieldEastOfAnna(5)));
        server.PassTime(10 * Minute);
        // An alliance can only hold one yard of each kind. Players already see that on the card of a second one.
        var second = FieldEastOfAnna(6);
        Assert.Equal(MarchRefusals.AllianceHasYard, Attack(anna, second));
        Assert.Equal(MarchRefusals.AllianceHasYard, anna.AskForTile(second.X, second.Y).Obstacle);
        Assert.Equal(0, Ask(() => Bag.Count(server.Player("Bert"), Hammermen)));
        server.Clock.Advance(Day);
        Assert.Equal(
            (1, 1),
            Ask(() => (Bag.Count(server.Player("Anna"), Hammermen), Bag.Count(server.Player("Bert"), Hammermen)))
        );
    }

    [Fact]
    public async Task A_saved_world_updates_the_yields_and_kinds_of_its_fields()
    {
        Open(Purse.Crop, level: 7);
        using (var anna = TestClient.Settled(server))
        {
            Assert.Null(Attack(anna, FieldEastOfAnna(5)));
            server.PassTime(10 * Minute);
        }
        var yield = Ask(() => Fields.YieldOf(server.Player("Anna"), Purse.Crop));
        Ask(() =>
        {
            Fields.Of(server.Player("Anna")).Single().BaseYield = yield - 50;
            server.Rules.UpdateYieldsAndLimits(server.Player("Anna"));
        });
        await server.DisposeAsync();

        Open(Purse.Crop, level: 7);
        server.Clock.Advance(1);
        Assert.Equal(yield, Ask(() => Purse.Stock(server.Player("Anna"), Purse.Crop).LandIncrement));
        var speedBefore = (float)Ask(() => Armies.Led(server.Player("Anna")).First().Speed);
        await server.DisposeAsync();

        Open(Horses, level: 7);
        server.Clock.Advance(1);
        Assert.Equal(speedBefore * 1.05f, (float)Ask(() => Armies.Led(server.Player("Anna")).First().Speed), 0.1f);
        Assert.Equal(0, Ask(() => Fields.YieldOf(server.Player("Anna"), Purse.Crop)));
        await server.DisposeAsync();

        Open(HammerYard, level: 8);
        server.Clock.Advance(1);
        Assert.Empty(Ask(() => Fields.Of(server.Player("Anna")).ToList()));
        Assert.Contains(Ask(() => Mails.Box(server.Player("Anna")).ToList()), static letter =>
            letter.Content.StartsWith("Land_IsYard")
        );
    }
}
