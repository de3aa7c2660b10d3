using Common;
using Server.Features;
using Server.Wire;
using Server.World;

namespace Server;

// What follows a login: the player creates a role or chooses the existing one, and plays until they leave.
public sealed partial class Session
{
    /// <summary>Completes a successful login.</summary>
    internal void FinishLogin(string name, bool isReconnect)
    {
        account = name;
        connection.HasLoggedIn = true;
        failures = 0;
        Server.Note($"login: {ChatText.Plain(name)}{(isReconnect ? " again" : "")}");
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
        var name = message.FixedWidth(LoginFields.RoleNameBytes).Trim();
        // Check the name first, because a name that is too long for its field makes the rest unreadable.
        if (!RoleFeature.IsValidName(name))
        {
            SendError(EnumErrorCode.GS_BAD_NAME);
            return;
        }
        // The number of further values comes next. The only one is the portrait.
        var portrait = message.Short() > 0 && message.Tagged() is int id ? id : 0;
        if (World.IsTaken(name))
            SendError(EnumErrorCode.GS_NAME_TAKEN);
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

    /// <summary>Disconnects this client, because the player now plays on another one.</summary>
    void Replace()
    {
        SendError(EnumErrorCode.GS_REPLACE_ERROR);
        Leave();
        // The server still receives what this client sends until it disconnects. Without an account, the client can't
        // choose the role again.
        account = null;
        Server.WhenSaved(connection.CloseWhenSent);
    }

    /// <summary>Ends the game of this client's player. Does nothing if no role was chosen.</summary>
    public void Leave()
    {
        if (Player is not { } player)
            return;
        Server.Mirror.Leave(this, player);
        Server.Sessions.Remove(player);
        Player = null;
        Server.Events.Tell(player, GameEvent.Left);
    }
}
