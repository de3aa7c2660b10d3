/// <summary>A player makes friends with a neighbour, and parts from them again.</summary>
public sealed class FriendsJourney : ServerJourney
{
    /// <summary>
    /// An empty text in this place means that the player may write to the receiver.
    /// </summary>
    const string FriendsOnlyHint = "WriteMailPanel/Sheet/FriendsOnly";

    /// <summary>
    /// The client's own list of friends and requests, which can lag behind the server. That is why
    /// changes are awaited.
    /// </summary>
    static FriendsDataService Friends => API.DataService.Running<FriendsDataService>()!;

    [Fact]
    public void Two_players_become_friends_and_part_again()
    {
        BeginNewRole();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var carl = TestClient.Settled(Server, "Carl", API.Role.BornRegion);
        // The greeting contains a tag, so the picture of the request shows how the window treats
        // markup in a player's text.
        bert.Ask(
            FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
            new FriendRequest { Player = "Anna", Greeting = "We hold the ford <b>together</b>." }
        );
        // Bert's request must be there before Carl sends his, because the first cell in the list
        // is later taken for Bert's.
        Player.Until(() => Friends.ApplyFriendsData.Count == 1, "Bert's request did not arrive");
        carl.Ask(
            FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
            new FriendRequest
            {
                Player = "Anna",
                Greeting =
                    "いつも川の渡しを守ってくださってありがとうございます。私たちも一緒に戦いたいので、友達になってください。お願いします。",
            }
        );
        Player.UntilMapShows();
        // Leaves the window open on the page of requests, where AcceptBertAndRefuseCarl goes on.
        // The letter window in between is closed with Escape for that reason.
        SeeRequests();
        SeeWhyLettersAreRefused();
        AcceptBertAndRefuseCarl();
        SeeHintFollowFriendship();
        RemoveFriend();
        AskBothAtOnce();
    }

    void SeeRequests()
    {
        API.UIService.Open<FriendsPanelService>();
        Player.Until("FriendsPanel");
        Player.Until("FriendsPanel/Frame/Friends/BtnApply/New/RedPoint");
        Picture("friends-empty");
        Player.Tap("FriendsPanel/Frame/Friends/BtnApply");
        Player.Until("FriendApplyCell");
        Picture("friends-request");
    }

    void SeeWhyLettersAreRefused()
    {
        // New lords can only write to friends, and are told so before they write.
        API.UIService.Open<WriteMailPanelService>();
        Player.Until("WriteMailPanel");
        Assert.Equal("Below prestige level 6 you can only write to friends.", TextOf(FriendsOnlyHint));
        Player.Do("key escape");
        Player.UntilGone("WriteMailPanel");
    }

    void AcceptBertAndRefuseCarl()
    {
        // Carl's request takes the place of Bert's, and the second half of a double-click must not accept it.
        Hand.TapTwice(CellsOf<FriendApplyCell>("FriendsPanel/Frame/Requests")[0].GetChild("Item/BtnConfirm")!);
        Player.Until(() => Friends.ContainsFriend("Bert"), "Bert did not become a friend");
        // Exactly one request may be left, and it must be Carl's. If the double-click had accepted
        // both, the list would be empty.
        Assert.Equal("Carl", Assert.Single(Friends.ApplyFriendsData).playerName);
        // Only Carl's cell remains, so the path can't mean another one.
        Player.Tap("FriendApplyCell/Item/BtnRefuse");
    }

    void SeeHintFollowFriendship()
    {
        API.UIService.Open<WriteMailPanelService>();
        Player.Until("WriteMailPanel");
        Player.Type("Bert");
        // Bert is a friend by now, so the hint must be empty as soon as his name is typed.
        Assert.Equal("", TextOf(FriendsOnlyHint));
        // The hint must follow when Bert stops being a friend, and when he becomes one again.
        SetFriends(false);
        Player.Until(() => TextOf(FriendsOnlyHint) != "", "The window still takes Bert for a friend");
        SetFriends(true);
        // Bert must end as a friend here, because RemoveFriend needs his cell in the list.
        Player.Until(() => TextOf(FriendsOnlyHint) == "", "The window does not know that Bert is a friend again");
        Player.Tap("WriteMailPanel/Sheet/BtnClose");
        Player.UntilGone("WriteMailPanel");
    }

    void RemoveFriend()
    {
        Player.Tap("FriendsItemCell/Item/BtnMore");
        Picture("friends-one");
        Player.Tap("FriendsItemCell/BtnDelete");
        Player.Until(() => !Friends.ContainsFriend("Bert"), "Bert is still a friend");
        Player.Tap("FriendsPanel/Frame/Friends/BtnAdd");
        Picture("friends-add");
        // A tap beside the window must not discard what the player has written.
        SceneView.Find("FriendsPanel/Frame/Add/Additional")!.Get<CInputField>()!.Text = "Well met!";
        Player.Tap("FriendsPanel/Frame/Close");
        // The question stays open. The next step needs no window, as it calls the service
        // directly.
        Player.Until("MessagePanel");
    }

    /// <summary>Sends a second request before the server has answered the first.</summary>
    void AskBothAtOnce()
    {
        // The name is written in lower case on purpose of the check below: the greeting must still
        // reach the player called Bert.
        Friends.AddFriend("bert", "Hello Bert");
        Friends.AddFriend("Carl", "Hello Carl");
        // Each player must hold the greeting with their own name, so two requests under way
        // together can't be mixed up or lost.
        foreach (var name in new[] { "Bert", "Carl" })
            Player.Until(
                () =>
                    Server.Loop.Ask(() =>
                        Server.Player(name).Role.FriendRequests.Exists(request => request.Message == $"Hello {name}")
                    ),
                $"{name} did not get the greeting"
            );
    }

    /// <summary>
    /// Changes only Anna's list on the server. Bert's own list stays as it is, and the client's
    /// view follows later, so callers wait for it.
    /// </summary>
    void SetFriends(bool areFriends) =>
        Server.Loop.Ask(() =>
        {
            var bert = Server.Player("Bert");
            if (areFriends)
                Acquaintances.Add(Anna.Role.Friends, bert);
            else
                Acquaintances.Remove(Anna.Role.Friends, bert);
        });
}
