using Common;
using Server.Hosts;
using Server.World;

namespace Server.Features;

// Private messages, which the server only keeps until the receiver has them. Clients store the conversations.
sealed partial class ChatFeature
{
    /// <summary>The largest number of private messages that are kept for a player.</summary>
    const int MaxWaitingMessages = 100;

    public void OnPrivateMessage(ChatConnection connection, Player player, NewPrivateMessage order)
    {
        if (server.World.PlayerBy(order.Receiver) is not { } receiver || receiver == player)
            connection.Refuse(ChatRefusal.Nobody);
        else if (!CanWriteTo(player, receiver))
            connection.Refuse(ChatRefusal.NotAllowed);
        else if (MessageCheck.Check(player, order.Text, isPrivate: true, out var text) is { } refusal)
            connection.Refuse(refusal);
        else
        {
            // Messages from blocked players are dropped without telling the sender.
            if (!Acquaintances.Has(receiver.Role.BlockedPlayers, player))
                Deliver(player, receiver, text);
            connection.Send(
                ChatServerAnswers.PrivateMessage,
                CreateMessage(ChatTypeData.CHATROOMTYPE_WHISPER_SHOWBACK, receiver, text, Now)
            );
        }
    }

    static bool CanWriteTo(Player player, Player receiver) =>
        !Island.IsInside(player)
        && PrivateMessageRule.CanWrite(
            Acquaintances.Has(player.Role.Friends, receiver),
            player.Role.Level,
            GameTables.Setting(PrivateMessageRule.LevelSetting)
        );

    /// <summary>
    /// Sends a private message. It is also kept, in case the receiver is offline or their connection has broken without
    /// the server knowing it yet.
    /// </summary>
    void Deliver(Player sender, Player receiver, string text)
    {
        // Use the same time twice, because clients recognize a message by it if they get the message again.
        var time = Now;
        if (connections.TryGetValue(receiver, out var connection))
            connection.Send(
                ChatServerAnswers.PrivateMessage,
                CreateMessage(ChatTypeData.CHATROOMTYPE_WHISPER, sender, text, time)
            );
        var messages = receiver.Role.WaitingMessages;
        // If too many messages are waiting, drop the oldest one of the player who has sent the most. Otherwise one
        // player could push out the messages of all others.
        while (messages.Count >= MaxWaitingMessages)
            messages.Remove(messages.GroupBy(SenderOf).MaxBy(static ofSender => ofSender.Count())!.First());
        messages.Add(
            new()
            {
                Name = sender.Name,
                About = Describe(sender),
                Text = text,
                Time = time,
            }
        );
    }

    void SendWaitingMessages(ChatConnection connection, Player player)
    {
        if (player.Role.WaitingMessages.Count > 0)
            connection.Send(
                ChatServerAnswers.MissedPrivateMessages,
                new PrivateMessages { Messages = [.. player.Role.WaitingMessages.Select(Restore)] }
            );

        // Use the sender's current name and details, which may have changed since.
        ChatMessage Restore(WaitingMessage message) =>
            server.World.PlayerBy(SenderOf(message)) is { } sender
                ? CreateMessage(ChatTypeData.CHATROOMTYPE_WHISPER, sender, message.Text, message.Time)
                : CreateMessage(
                    ChatTypeData.CHATROOMTYPE_WHISPER,
                    message.Name,
                    message.About,
                    message.Text,
                    message.Time
                );
    }

    /// <summary>
    /// Deletes the private messages that the player has certainly received, which are those older than the timeout of
    /// connections. Only called when the client has just sent something: if one of them hadn't arrived, the connection
    /// would have been closed before.
    /// </summary>
    public void ForgetReceivedMessages(Player player)
    {
        var newestReceived = Now - (Connection.TimeoutSeconds + 1) * TimeSpan.MillisecondsPerSecond;
        foreach (var message in player.Role.WaitingMessages.Where(message => message.Time <= newestReceived).ToList())
            player.Role.WaitingMessages.Remove(message);
    }

    /// <summary>Returns the id of the player who has sent a message.</summary>
    static string SenderOf(WaitingMessage message) => ChatPlayer.Read(message.About).Uid;
}
