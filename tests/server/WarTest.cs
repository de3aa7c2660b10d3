using Server.World;

/// <summary>
/// Base class of tests of wars between alliances for famous cities. The Owls, Anna and Bert, own land beside such a
/// city, which belongs to the Foxes, Carl and Dora.
/// </summary>
public abstract class WarTest : ServerTest
{
    protected const MarchType Fight = MarchType.PURPOSE_TYPE_FIGHT;

    /// <summary>A stratagem that protects walls.</summary>
    protected const int Earthworks = 4;

    protected static readonly Landmark great = TestWorld.FamousCity(2000, 310);
    protected static readonly Landmark second = TestWorld.FamousCity(1990, 320, "CityHead2#CityTail1");

    readonly TempFolder folder = new();
    protected readonly List<SWITCH_UPDATA_MODULE> parts = [];
    protected readonly TestClient anna;
    protected readonly TestClient bert;
    protected readonly TestClient carl;
    protected readonly TestClient dora;

    protected WarTest()
    {
        server = Start();
        anna = TestClient.Settled(server);
        bert = TestClient.Settled(server, "Bert");
        carl = TestClient.Settled(server, "Carl");
        dora = TestClient.Settled(server, "Dora");
        Ask(() =>
        {
            Alliance[] alliances =
            [
                server.FoundAlliance("Owls", "Anna", "Bert"),
                server.FoundAlliance("Foxes", "Carl", "Dora"),
            ];
            foreach (var alliance in alliances)
            {
                alliance.State = NationRanks.Kingdom;
                Alliances.UpdateMembers(server.World, alliance);
            }
            Cities.Take(server, server.Player("Carl"), Cities.At(server, great.X, great.Y)!);
            Fields.Take(server, server.Player("Bert"), great.X + 8, great.Y);
            AddOutpostOfAnna("C0", great.X + 10, great.Y);
            Eras.Begin(server.World, era: 1, server.Clock.Now);
        });
    }

    protected LocalServer Start() =>
        new(
            new()
            {
                Places = new FlatPlaces { Resource = (Purse.Crop, Level: 1), Landmarks = [great, second] },
                FixedTime = TestClock.Noon,
                Folder = folder.Path,
                ExtraParts = parts,
            }
        );

    public override async Task DisposeAsync()
    {
        foreach (var client in new TestClient[] { anna, bert, carl, dora })
            client.Dispose();
        await server.DisposeAsync();
        folder.Dispose();
    }

    protected Alliance Owls => Alliances.Named(server.World, "Owls")!;
    protected Alliance Foxes => Alliances.Named(server.World, "Foxes")!;

    protected Army ArmyOf(string name) => Armies.Led(server.Player(name)).Single();

    protected void AddOutpostOfAnna(string uid, int x, int y) =>
        server
            .Player("Anna")
            .Role.ExtraCities.Add(
                new()
                {
                    X = x,
                    Y = y,
                    CityUid = uid,
                    Level = 1,
                }
            );

    /// <summary>
    /// Declares war for a famous city. Returns "UIWar_Declared", which all players in the war are told, or the reason
    /// of a refusal.
    /// </summary>
    protected static string? DeclareWar(TestClient leader, Landmark city) =>
        leader.Refusal(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = city.X, Y = city.Y });

    /// <summary>Returns the order to use a stratagem in the war for the famous city.</summary>
    protected static UseStratagem Choose(int stratagem) =>
        new()
        {
            Alliance = "Foxes",
            X = great.X,
            Y = great.Y,
            IsRandom = false,
            Stratagem = stratagem,
        };
}
