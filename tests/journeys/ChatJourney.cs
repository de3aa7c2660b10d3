using TestKit;

/// <summary>Two players talk.</summary>
public sealed class ChatJourney : ServerJourney
{
    [Fact]
    public void A_place_that_one_player_shares_is_found_by_the_other()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestTalker(Server, bert);
        Player.Until(() => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_REGION) > 0, "The chat is closed");
        SharePosSubPanelService.SharePlace(1200, 1300, "UIRes_wood", "3");
        Player.Until("SharePosSubPanel/Frame/Scroll");
        Player.Wait(0.6);
        Picture("share");
        Player.Tap("ShareTypeCellItem/Btn");
        Player.Until(() => SceneView.Find("SharePosSubPanel") == null, "The window stays");
        Assert.Contains("1200,1300", atBert.Hears());
    }
}
