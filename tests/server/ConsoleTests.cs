/// <summary>Tests of the text commands that change the world. Only masters may give them.</summary>
public sealed class ConsoleTests : IDisposable
{
    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task Only_masters_give_orders()
    {
        LocalServer Open(params string[] masters) =>
            new(
                new()
                {
                    FixedTime = TestClock.Start,
                    Folder = folder.Path,
                    Masters = masters,
                }
            );
        await using (var first = Open())
        using (var annabel = new TestClient(first))
            annabel.Settle("anna", "Annabel");
        // The account must exist already. Otherwise whoever registers it first would become a master.
        Assert.Contains("bert", Assert.Throws<StartException>(() => Open("Bert")).Message);
        await using var server = Open("Anna");
        using var anna = new TestClient(server);
        anna.ReturnAs("anna", "Annabel");
        // A player whose name is the same as a master's account is no master.
        using var bert = new TestClient(server);
        bert.Settle("bert", "Anna");
        string Say(TestClient client, string order)
        {
            client.Ask(CustomHeader.CUSTOMMSG_GM, new WideText(order));
            return client.Answer(SysInfo.Command)[1].ToString()!;
        }
        int Books(string name) => server.Loop.Ask(() => (int)Bag.Count(server.Player(name), "Exp1001"));
        var (booksOfMaster, booksOfOther) = (Books("Annabel"), Books("Anna"));
        Assert.Contains("Only game masters", Say(bert, "give Exp1001 5"));
        Assert.Contains("5 Exp1001", Say(anna, "GIVE Exp1001 5"));
        Assert.Equal((booksOfMaster + 5, booksOfOther), (Books("Annabel"), Books("Anna")));
        foreach (
            var (order, answer) in new (string, string)[]
            {
                ("help", "occupy_city X Y"),
                ("give Nothing 1", "give ITEM COUNT"),
                ("give Exp1001 -1", "give ITEM COUNT"),
                ("occupy_city a b", "occupy_city X Y"),
                ("curtain 1 60", "rests for 60"),
                ("curtain 9 60", "curtain KIND"),
                ("", "Unknown"),
            }
        )
            Assert.Contains(answer, Say(anna, order));
        // All players get an announcement.
        Say(anna, "announce The server rests at noon.");
        Assert.Equal(["The server rests at noon."], bert.Answer(SysInfo.OperatorBroadcast));
    }
}
