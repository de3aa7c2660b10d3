/// <summary>Tests of friend requests, also between players who block each other.</summary>
public sealed class FriendTests
{
    /// <summary>
    /// One friendship goes through each obstacle in turn, so the order of the steps matters: every
    /// refusal needs the previous obstacle to be gone.
    /// </summary>
    [Fact]
    public async Task A_player_is_told_the_answer_to_a_friend_request()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        Assert.Null(anna.Refusal(FriendOrders.CS_FRIEND_ADD_BLACKLIST, "Bert"));
        Assert.Null(
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Bert", Greeting = "It is me." }
            )
        );
        // A blocked player's request must disappear, and can be repeated after unblocking.
        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_ADD_BLACKLIST, "Anna"));
        Assert.Empty(server.Loop.Ask(() => server.Player("Bert").Role.FriendRequests.ToList()));
        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, "Anna"));
        Assert.Null(
            anna.Refusal(
                FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND,
                new FriendRequest { Player = "Bert", Greeting = "It is me." }
            )
        );
        Assert.Null(anna.Refusal(FriendOrders.CS_FRIEND_ADD_BLACKLIST, "Bert"));
        // A refusal must leave the request in place, because Bert confirms this same one twice
        // more below without Anna sending it again.
        Assert.Equal("UIFunc1008", bert.Refusal(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, "Anna")); // "This player has blocked you."
        Assert.Null(anna.Refusal(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, "Bert"));
        // Anna's block is lifted before this, or the next refusal would still be about the block.
        // It is the list of the player who asked that is full, not the list of the one who
        // confirms.
        FillAnnasFriends();
        Assert.Equal("UIFunc_NoRoomThere", bert.Refusal(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, "Anna"));
        server.Loop.Ask(() => server.Player("Anna").Role.Friends.Clear());
        Assert.Null(bert.Refusal(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, "Anna"));
        // Anna hears of the answer as news, though Bert gave the order.
        Assert.NotEmpty(anna.ReadNews());
        // When two players become friends, neither of them blocks the other any more.
        Assert.All(["Anna", "Bert"], name =>
            Assert.Empty(server.Loop.Ask(() => server.Player(name).Role.BlockedPlayers.ToList()))
        );

        void FillAnnasFriends() =>
            server.Loop.Ask(() =>
            {
                var friends = server.Player("Anna").Role.Friends;
                // The loop asks for the limit instead of knowing it, so it keeps working when the
                // limit changes. Counting up gives each made-up friend a different id: P1000,
                // P1001 and so on.
                for (var other = 0; !Acquaintances.IsFull(friends); other++)
                    friends.Add(new() { PlayerUid = $"P{1000 + other}" });
            });
    }
}
