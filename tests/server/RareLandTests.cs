using Common;
using Server;
using Server.Features;
using Server.World;

/// <summary>
/// Tests of land with a special benefit: rare land helps its lord, and yards send cards to the members of an alliance.
/// </summary>
public sealed class RareLandTests : IDisposable
{
    const int Horses = 20;
    const int HammerYard = 101;
    const string Hammermen = "SoldierUpgrade13";

    readonly string folder = Directory.CreateTempSubdirectory("ordovan").FullName;
    LocalServer server = null!;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Open(int kind, int level) =>
        server = new(
            new()
            {
                Places = new FlatPlaces { Resource = (kind, level), Open = true },
                StandingTime = 1_700_000_000,
                Folder = folder,
            }
        );

    T Ask<T>(Func<T> question) => server.Loop.Ask(question);

    void Ask(Action action) => server.Loop.Ask(action);

    Player Named(string name) => server.World.PlayerNamed(name)!;

    string? Attack(TestClient client, string name, int right) =>
        client.March(
            server.Arm(name, 100_000),
            MarchType.PURPOSE_TYPE_FIGHT,
            Ask(() => Named(name).Thing.Table("city_rec").Rows[0].Int("x")) + right,
            318
        );

    [Fact]
    public async Task Each_morning_the_yard_of_an_alliance_sends_its_members_a_card()
    {
        Open(HammerYard, 8);
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Ask(() =>
            Alliances.Join(
                Alliances.Found(Named("Anna"), "Owls", "OWL", server.Clock.Now),
                Named("Bert"),
                server.Clock.Now
            )
        );
        Assert.Null(Attack(anna, "Anna", 5));
        server.Pass(600);
        Assert.Equal("March_AllianceHasYard", Attack(anna, "Anna", 6));
        // The card of the second yard already tells that it can't be taken.
        var homeX = Ask(() => Named("Anna").Thing.Table("city_rec").Rows[0].Int("x"));
        Assert.Equal("March_AllianceHasYard", anna.AskForTile(homeX + 6, 318).Obstacle);
        Assert.Equal(0, Ask(() => Bag.Count(Named("Bert"), Hammermen)));
        server.Clock.Advance(24 * 3600);
        Assert.Equal((1, 1), Ask(() => (Bag.Count(Named("Anna"), Hammermen), Bag.Count(Named("Bert"), Hammermen))));
        await server.DisposeAsync();
    }

    [Fact]
    public async Task A_saved_world_updates_the_kinds_of_its_fields()
    {
        Open(kind: 1, level: 7);
        using (var anna = TestClient.Settled(server))
        {
            Assert.Null(Attack(anna, "Anna", 5));
            server.Pass(600);
        }
        var before = (float)Ask(() => Armies.Led(Named("Anna")).First()["Speed"]);
        await server.DisposeAsync();

        Open(Horses, 7);
        server.Clock.Advance(1);
        Assert.Equal(before * 1.05f, (float)Ask(() => Armies.Led(Named("Anna")).First()["Speed"]), 0.1f);
        Assert.Equal(0, Ask(() => Fields.YieldOf(Named("Anna"), 1)));
        await server.DisposeAsync();

        Open(HammerYard, 8);
        server.Clock.Advance(1);
        Assert.Empty(Ask(() => Fields.Of(Named("Anna")).ToList()));
        Assert.Contains(Ask(() => Mails.Box(Named("Anna")).Rows.ToList()), static letter =>
            letter.Text("content").StartsWith("Land_IsYard")
        );
        await server.DisposeAsync();
    }
}
