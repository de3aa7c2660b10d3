/// <summary>The desktop's store, whose own program starts the game and logs the player in.</summary>
public sealed class HostAccountJourney : PartnerJourney
{
    readonly PartnerAccount anna = new("Anna", 7);
    bool isLoggedIn;

    /// <summary>
    /// Answers only the login command, and gives null for others. It reads isLoggedIn at each call,
    /// so the test can turn a refusal into a login between two tries.
    /// </summary>
    public HostAccountJourney()
        : base(new(), "--edition", "UWP") =>
        InterOp.InitForVxd = answer =>
            (id, _) =>
                (InterOpCommand)id == InterOpCommand.LoginCallBack
                    ? answer(id, isLoggedIn ? $"2,{anna.Name},,{Partner.Ticket(anna)}" : "1,BindPhonePanel014")
                    : null;

    [Fact]
    public void A_player_whom_the_store_logs_in_can_play_and_reconnect()
    {
        PressEnter();
        WaitForText("This is not available here.", "partner-host");
        isLoggedIn = true;
        PressEnter();
        CreateRole("Anna");
        Player.Cut();
        // The id 7 comes from the account above, so it must have travelled through the ticket.
        Assert.Equal(("Anna", 7), (API.Role.Account, API.Role.AccountID));
    }
}
