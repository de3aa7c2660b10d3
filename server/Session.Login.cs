using Common;
using Server.Features;
using Server.Wire;
using Server.World;

namespace Server;

// The login, and the creation and choice of the account's role.
public sealed partial class Session
{
    PartnerAccount? partnerAccount;

    /// <summary>How many logins of this client have failed since the last one that succeeded.</summary>
    int failures;

    /// <summary>
    /// Handles a login. It runs on the connection's own task, because checking a password takes a while. After each
    /// failure the next answer takes longer, which slows down guessing.
    /// </summary>
    public async Task Login(byte[] message)
    {
        LoginRequest? asked;
        try
        {
            asked = ReadLogin(new MessageReader(message));
        }
        catch (BadMessage e)
        {
            Server.Note($"login dropped: {e.Message}");
            return;
        }
        var (accountName, error) = await CheckLogin(asked);
        if (accountName is null)
        {
            var pause = failures * PauseAfterFailure;
            failures++;
            await Task.Delay(pause);
        }
        await Server.Loop.Run(() =>
        {
            if (accountName is null)
                Error(error);
            else
            {
                FinishLogin(accountName, isReconnect: asked!.Way is LoginWay.Reconnect);
                // A client that reconnects with a key sends its role, too.
                if (asked.Role.Length > 0)
                    ChooseRole(asked.Role);
            }
            if (failures >= MaxFailures)
                Server.WhenSaved(connection.CloseWhenSent);
            return true;
        });
    }

    /// <summary>Milliseconds by which the answer takes longer after each failure.</summary>
    const int PauseAfterFailure = 200;

    const int MaxFailures = 10;

    /// <param name="asked">Null for a client that can't log in to this server.</param>
    /// <returns>The name under which the account is stored, or null and the reason why the login failed.</returns>
    async Task<(string? Account, EnumErrorCode Error)> CheckLogin(LoginRequest? asked)
    {
        if (asked is null)
            return (null, EnumErrorCode.GS_LOGIN_EXPIRED);
        if (Server.Partner is { } partner)
            return await AskPartner(partner, asked);
        if (asked.Way is LoginWay.Ticket)
            return (null, EnumErrorCode.GS_PLATFORM_ERROR);
        return await CheckPassword(asked);
    }

    /// <summary>Checks the password of an account on this server.</summary>
    async Task<(string? Account, EnumErrorCode Error)> CheckPassword(LoginRequest asked)
    {
        if (AccountName.Of(asked.Account) is not { } name)
            return (null, asked.Account.Length > 0 ? EnumErrorCode.GS_BAD_NAME : EnumErrorCode.GS_LOGIN_PASSWORD_ERROR);
        var address = connection.ClientAddress;
        if (connection.IsLocal || await Server.Loop.Run(() => Server.Accounts.TryAdmit(name, address)))
            return (await Server.Accounts.Check(name, asked.Password), EnumErrorCode.GS_LOGIN_PASSWORD_ERROR);
        Server.Note($"login dropped: many accounts began from {address} within an hour");
        return (null, EnumErrorCode.GS_TOO_MANY_ACCOUNTS);
    }

    /// <summary>
    /// Finds out whose account it is. A client that reconnects has a key from this server, and for all others the
    /// partner is asked.
    /// </summary>
    async Task<(string? Account, EnumErrorCode Error)> AskPartner(PartnerAccounts partner, LoginRequest asked)
    {
        var isReconnect = asked.Way is LoginWay.Reconnect;
        // Clients that don't log in with a ticket send the session of the partner's platform in place of the password.
        var ticket = asked.Way is LoginWay.Ticket ? asked.Ticket : asked.Password;
        var owner = isReconnect
            ? await Server.Loop.Run(() => partner.OwnerOfKey(asked.Ticket))
            : await partner.Owner(ticket, asked.Account);
        if (owner is null)
            return (null, isReconnect ? EnumErrorCode.GS_LOGIN_EXPIRED : EnumErrorCode.GS_PLATFORM_ERROR);
        return await Server.Loop.Run(() =>
        {
            partnerAccount = owner;
            if (!isReconnect)
            {
                var key = partner.KeyFor(owner, ticket);
                Send(new MessageWriter(GlobalServerMsg.SERVER_CHARGE_VALIDSTRING).ZeroTerminated(key));
            }
            return (PartnerAccounts.NameOf(owner, World), EnumErrorCode.GS_NONE);
        });
    }

    /// <param name="Ticket">The ticket of a partner's platform. When the client reconnects, it is the key that this
    /// server gave it.</param>
    /// <param name="Role">The name of the role that a client has when it reconnects, otherwise empty.</param>
    sealed record LoginRequest(string Account, string Password, string Ticket, LoginWay Way, string Role = "");

    /// <summary>
    /// Parses a login. Returns null if the client is too old, or doesn't have the server's verification library.
    /// </summary>
    LoginRequest? ReadLogin(MessageReader message)
    {
        message.Byte(); // The number of the message, CLIENT_LOGIN.
        if (message.Int() != (Server.Verification?.Version ?? LoginVersion.Usual))
            return null;
        var block = message.Bytes(VerifyBytes);
        string account;
        string password;
        if (Server.Verification is { } verification)
        {
            var accountBlock = message.Block();
            var passwordBlock = message.Block();
            if (DecodeLogin(verification, block, accountBlock, passwordBlock) is not { } decoded)
                return null;
            (account, password) = decoded;
        }
        else
        {
            account = message.Text();
            password = message.Text();
        }
        var asked = new LoginRequest(account, password, message.Text(), (LoginWay)message.Int());
        if (asked.Way is not LoginWay.Reconnect)
            return asked;
        // Skip the kind of the connection, the id of the device, and what the client knows of the server's tables.
        message.Byte();
        for (var i = 0; i < 3; i++)
            message.Text();
        return asked with { Role = message.Wide() };
    }

    /// <summary>
    /// Lets the verification library read name and password. Strangers can send it anything, so a failure counts as a
    /// login without the library. The error's text isn't logged, because it may contain the password.
    /// </summary>
    (string, string)? DecodeLogin(IVerification verification, byte[] block, byte[] name, byte[] password)
    {
        try
        {
            return verification.Read(verificationKey, block, name, password);
        }
        catch (Exception e)
        {
            Server.Note($"the verification library fails at a login: {e.GetType().Name}");
            return null;
        }
    }

    // ---------- roles

    /// <summary>Completes a successful login.</summary>
    internal void FinishLogin(string name, bool isReconnect)
    {
        account = name;
        connection.IsKnown = true;
        failures = 0;
        Server.Note($"login: {name}{(isReconnect ? " again" : "")}");
        SendDefinitions();
        SendRoles();
    }

    void SendDefinitions()
    {
        var properties = new MessageWriter(GlobalServerMsg.SERVER_PROPERTY_TABLE).Short(WireTables.Properties.Count);
        foreach (var (name, type) in WireTables.Properties)
            properties.ZeroTerminated(name).Byte(type);
        Send(properties);
        var records = new MessageWriter(GlobalServerMsg.SERVER_RECORD_TABLE).Short(WireTables.Records.Count);
        foreach (var record in WireTables.Records)
        {
            records.ZeroTerminated(record.Name).Short(record.Fields.Count);
            foreach (var column in record.Fields)
                records.Byte(column.Type);
        }
        Send(records);
    }

    void SendRoles()
    {
        var role = World.PlayerOf(account!);
        var now = DateTimeOffset.FromUnixTimeSeconds(Clock.Now);
        var message = new MessageWriter(GlobalServerMsg.SERVER_LOGIN_SUCCEED)
            .Int(0) // Whether the account plays for free.
            .Int(0) // The points of the account.
            .Int(now.Year)
            .Int(now.Month)
            .Int(now.Day)
            .Int(now.Hour)
            .Int(now.Minute)
            .Int(now.Second)
            .Int(0) // Clients skip this value.
            .Int(role == null ? 0 : 1); // The number of roles.
        if (role != null)
            message
                .Short(4) // The number of values that describe the role.
                .Tagged(0) // The place in the list of roles.
                .Tagged(0) // Flags, which clients ignore.
                .Tagged(new WideText(role.Name))
                .Tagged(new WideText("")); // Further data, which clients ignore.
        Send(message);
    }

    void CreateRole(MessageReader message)
    {
        if (account == null)
            return;
        if (World.PlayerOf(account) != null)
        {
            // The role was created on another computer in the meantime, so the player continues with it.
            SendRoles();
            return;
        }
        // Skip the place in the list of roles, because each account has only one.
        message.Int();
        var name = message.FixedWidth(NameBytes).Trim();
        // Check the name first, because a name that is too long for its field makes the rest unreadable.
        if (!RoleFeature.IsValidName(name))
        {
            Error(EnumErrorCode.GS_BAD_NAME);
            return;
        }
        // The number of further values comes next. The only one is the portrait.
        var portrait = message.Short() > 0 && message.Tagged() is int id ? id : 0;
        if (World.IsTaken(name))
            Error(EnumErrorCode.GS_NAME_TAKEN);
        else
        {
            Server.Rules.NewRole(World, account, name, portrait);
            SendRoles();
        }
    }

    void ChooseRole(string name)
    {
        if (account == null || World.PlayerOf(account) is not { } role || role.Name != name)
            return;
        // A role can only be played by one client at a time, so this client replaces the other one.
        if (Server.Sessions.TryGetValue(role, out var other) && other != this)
            other.Replace();
        Leave();
        Player = role;
        Server.Sessions[role] = this;
        if (partnerAccount is { } known)
            PartnerAccounts.StoreAccount(role, known);
        Server.Mirror.Watch(this, role);
        Server.Rules.OnEntered(this);
    }
}
