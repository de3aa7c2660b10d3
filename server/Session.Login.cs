using Common;
using Server.Features;
using Server.Wire;
using Server.World;

namespace Server;

// The greeting of a new client, and its login.
public sealed partial class Session
{
    /// <summary>
    /// The time between two heartbeats of a client. Clients on this machine only send one after the server has been
    /// silent for this time.
    /// </summary>
    const int BeatSeconds = 10;

    /// <summary>The time without a message from the server after which clients report a lost connection.</summary>
    const int CheckSeconds = 30;

    const int MaxFailures = 10;

    /// <summary>The name of the account, or null before the login.</summary>
    volatile string? account;

    /// <summary>The account at the partner, if this server leaves the login to one.</summary>
    PartnerAccount? partnerAccount;

    /// <summary>The key that the verification library needs to read this client's login.</summary>
    volatile int verificationKey;

    /// <summary>How many logins of this client have failed since the last one that succeeded.</summary>
    int failures;

    public void Greet()
    {
        // The greeting waits until the world can be saved again, so tell the player why nothing happens.
        if (Server.IsHalted)
            TellHalted();
        // Send this first, because the client answers the next message with its login.
        if (Server.Verification is { } verification)
            Send(VerificationMessage(verification));
        Send(
            new MessageWriter(GlobalServerMsg.SERVER_MSG_VERSION)
                .Byte(0) // Messages don't use the compact protocol.
                .Byte(BeatSeconds)
                .Byte(CheckSeconds)
                .Byte(Server.Verification is null ? 0 : 1)
                .Byte((int)(connection.IsLocal ? BeatType.Beat : BeatType.Trace))
                .Text("") // The client ignores this text.
                .Text($"http://{connection.ReachedAddress}:{Server.Http.Port}/rank")
                .Text(connection.ReachedAddress)
                .Int(Server.Chat.Port)
        );
    }

    /// <summary>
    /// Writes the values for the client's verification library. The length of the code includes its own four bytes.
    /// </summary>
    MessageWriter VerificationMessage(IVerification verification)
    {
        var (info, key, id, address, condition, code) = verification.Begin();
        verificationKey = key;
        return new MessageWriter(GlobalServerMsg.SERVER_SET_ENCODE)
            .Bytes(info)
            .Int(key)
            .Int(id)
            .Int(address)
            .Bytes(condition)
            .Int(sizeof(int) + code.Length)
            .Bytes(code);
    }

    /// <summary>
    /// Handles a login. It runs on the connection's own task, because checking a password takes a while.
    /// </summary>
    public async Task Login(byte[] message)
    {
        LoginRequest? request;
        try
        {
            request = ReadLogin(new MessageReader(message));
        }
        catch (BadMessage e)
        {
            Server.Note($"login dropped: {e.Message}");
            return;
        }
        var (accountName, error) = await CheckLogin(request);
        if (accountName is null)
            failures++;
        await Server.Loop.Run(() =>
        {
            if (accountName is null)
                SendError(error);
            else
            {
                FinishLogin(accountName, isReconnect: request!.Way is LoginWay.Reconnect);
                // A client that reconnects with a key sends its role, too.
                if (request.Role.Length > 0)
                    ChooseRole(request.Role);
            }
            if (failures >= MaxFailures)
                Server.WhenSaved(connection.CloseWhenSent);
            return true;
        });
    }

    /// <param name="request">Null for a client that can't log in to this server.</param>
    /// <returns>The name under which the account is stored, or null and the reason why the login failed.</returns>
    async Task<(string? Account, EnumErrorCode Error)> CheckLogin(LoginRequest? request)
    {
        if (request is null)
            return (null, EnumErrorCode.GS_LOGIN_EXPIRED);
        if (Server.Partner is { } partner)
            return await AskPartner(partner, request);
        if (request.Way is LoginWay.Ticket)
            return (null, EnumErrorCode.GS_PLATFORM_ERROR);
        return await CheckPassword(request);
    }

    /// <summary>Checks the password of an account on this server.</summary>
    async Task<(string? Account, EnumErrorCode Error)> CheckPassword(LoginRequest request)
    {
        if (AccountName.Of(request.Account) is not { } name)
            return (
                null,
                request.Account.Length > 0 ? EnumErrorCode.GS_BAD_NAME : EnumErrorCode.GS_LOGIN_PASSWORD_ERROR
            );
        var address = connection.ClientAddress;
        if (!connection.IsLocal && !await Server.Loop.Run(() => Server.Accounts.TryAdmit(name, address)))
        {
            Server.Note($"login dropped: many accounts began from {address} within an hour");
            return (null, EnumErrorCode.GS_TOO_MANY_ACCOUNTS);
        }
        // Accounts also finds names that are typed alike, so they must count together.
        var guessed = TypedText.Fold(name);
        var wait = Server.GuessLimit.CountLogin(address, guessed)
            ?? throw new BadMessage($"many logins from {address}");
        await Task.Delay(wait);
        var owner = await Server.Accounts.Check(name, request.Password);
        if (owner is null)
            Server.Note($"login dropped: wrong password for {ChatText.Plain(name)} from {address}");
        else
            Server.GuessLimit.Forgive(address, guessed);
        return (owner, EnumErrorCode.GS_LOGIN_PASSWORD_ERROR);
    }

    /// <summary>
    /// Finds out whose account it is. A client that reconnects has a key from this server, and for all others the
    /// partner is asked.
    /// </summary>
    async Task<(string? Account, EnumErrorCode Error)> AskPartner(PartnerAccounts partner, LoginRequest request)
    {
        var isReconnect = request.Way is LoginWay.Reconnect;
        // Clients that don't log in with a ticket send the session of the partner's platform in place of the password.
        var ticket = request.Way is LoginWay.Ticket ? request.Ticket : request.Password;
        var owner = isReconnect
            ? await Server.Loop.Run(() => partner.OwnerOfKey(request.Ticket))
            : await partner.Owner(ticket, request.Account);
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
        var block = message.Bytes(LoginFields.VerificationBytes);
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
        var request = new LoginRequest(account, password, message.Text(), (LoginWay)message.Int());
        if (request.Way is not LoginWay.Reconnect)
            return request;
        message.Byte(); // Whether the player is in a battle room.
        message.Text(); // The id of the device.
        message.Text(); // The hash of the property table that the client knows.
        message.Text(); // The hash of the record table that the client knows.
        return request with { Role = message.Wide() };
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
}
