using System.Text.Json;

/// <summary>
/// A stand-in for a partner who keeps the players' accounts. The client's platform kit gets a ticket from the partner,
/// and the server asks the partner whose ticket it is.
/// </summary>
sealed class StandInPartner : IPartner
{
    readonly Dictionary<string, PartnerAccount> tickets = [];

    public const string Secret = "TICKET";
    public string Phone { get; set; } = "";

    /// <summary>The server's log.</summary>
    public List<string> Log { get; } = [];

    public string Ticket(PartnerAccount account)
    {
        var ticket = $"{Secret}{tickets.Count}";
        tickets.Add(ticket, account);
        return ticket;
    }

    /// <summary>
    /// Returns the owner of a ticket, which is valid only once. The kits send the ticket with other text around it.
    /// </summary>
    public Task<PartnerAccount?> Owner(string ticket, string claimed)
    {
        tickets.Remove(tickets.Keys.FirstOrDefault(ticket.Contains) ?? "", out var owner);
        return Task.FromResult(owner);
    }

    public Task<bool> HasPhone(PartnerAccount account) => Task.FromResult(Phone.Length > 0);

    public async Task<bool> MayDelete(PartnerAccount account, string login, string token) =>
        await Owner(token, "") == account;

    /// <summary>Sends an answer of the kit to the game. Like a real kit's, it comes in a later frame.</summary>
    public static void Answer(string method, object data) =>
        GameLoop.Post(() =>
            SceneObject
                .Find("MessageName")!
                .Get<MessageListenner>()!
                .OnMessage(JsonSerializer.Serialize(new { method, data }))
        );
}
