using Common;
using Server.Wire;

namespace Server.Hosts;

/// <summary>The listener for the game itself. Each frame is one message.</summary>
public sealed class GameHost(LocalServer server) : Host(server)
{
    const int MaxMessageLength = 1 << 16;

    /// <summary>
    /// The largest length of a message before the login, in bytes. It is lower than afterwards, because clients send
    /// little then, and thousands of strangers can connect.
    /// </summary>
    const int MaxLoginLength = 1 << 14;

    /// <summary>
    /// The first byte of a request over https. The request contains data that the page's own server chose earlier.
    /// </summary>
    const byte EncryptedRequest = 22;

    protected override async Task Serve(Connection connection)
    {
        var session = new Session(Server, connection, Faults);
        Server.Loop.Post(session.Greet);
        var frames = new FrameReader(MaxLoginLength);
        var messages = new Queue<byte[]>();
        var buffer = new byte[16384];
        try
        {
            while (await connection.Read(buffer) is > 0 and var count)
            {
                if (!frames.Decode(buffer.AsSpan(0, count), (data, size) => messages.Enqueue(data[..size])))
                    throw new BadMessage("message too long");
                // Process the messages one after the other, so that a client with many requests only slows itself down.
                while (messages.TryDequeue(out var message))
                    if (IsWebRequest(message))
                        throw new BadMessage("a web request");
                    else if (message[0] == GlobalClineMsgId.CLIENT_LOGIN)
                        await session.Login(message);
                    else
                        await Server.Loop.Run(() => session.Receive(message));
                if (session.HasLoggedIn)
                    frames.MaxLength = MaxMessageLength;
            }
        }
        finally
        {
            Server.Loop.Post(session.Leave);
        }
    }

    /// <summary>
    /// Returns whether a message is the beginning of a web request. Browsers let any web page send requests to this
    /// machine, so a page could hide messages in one and play on the server. Requests begin with a word such as "POST",
    /// or with <see cref="EncryptedRequest"/>, and clients send no messages with the number of a letter or this one.
    /// </summary>
    static bool IsWebRequest(byte[] message) => message[0] == EncryptedRequest || char.IsAsciiLetter((char)message[0]);
}
