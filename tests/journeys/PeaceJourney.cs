/*
 * Checks that a player under protection is asked before an attack on another lord's field goes on.
 * The server side is prepared first: Anna's protection and Bert's ownership. Then the test opens
 * the field's card, taps a command, and answers the question with the enter key, after which no
 * choice of armies may be open.
 */
using Server.Features;
using Server.World;

/// <summary>Whoever was beaten is spared for a while, and reads it before he gives that away.</summary>
public sealed class PeaceJourney : ServerJourney
{
    [Fact]
    public void Who_is_spared_is_asked_before_he_takes_a_field_from_another_lord()
    {
        Server.Loop.Ask(() => { Eras.Begin(Server.World, 1, Server.Clock.Now); return 0; });
        BeginNewRole();
        Player.Until(static () => WorldMapManager.Instance.InitedView && SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null,
            "The map did not open");
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var (x, y) = Server.Loop.Ask(() =>
        {
            var anna = Server.World.PlayerNamed("Anna")!;
            anna.Thing["OccupyProtectTime"] = Server.Clock.Now + 3600;
            var home = Cities.HomeOf(anna)!.Value;
            // Picks the nearest field with resources, by squared distance, but beyond 3 tiles from
            // the home city: an offset of (3, 0) gives 9 and is left out, while (3, 1) gives 10
            // and counts.
            var field = (from right in Enumerable.Range(-9, 19) from down in Enumerable.Range(-9, 19) where right * right
                + down * down > 9 orderby right * right + down * down
                let at = (X: home.X + right, Y: home.Y + down) where Server.Places.ResourceAt(at.X, at.Y).Kind is > 0 and <= Purse.Kinds select at).First();
            Fields.Take(Server, Server.World.PlayerNamed("Bert")!, field.X, field.Y);
            return field;
        });
        Player.Wait(1);
        API.GoToTools.GoToTile(x, y, touch: true);
        Player.Until(static () => SceneView.Find("RedeployPanel") is { } card && SceneView.Tree(card).Contains("Bert"), "Nobody says whose field it is");
        Player.Wait(0.8);
        Picture("spared");
        Player.Tap("RedeployPanel/UI/SubGo/btns/Button_10");
        Player.Until("MessagePanel/hideNode/Bg/No");
        Player.Wait(0.6);
        Player.Do("key enter");
        Assert.Null(SceneView.Find("ChooseArmyPanel"));
    }
}
