using ClientNet;
using Ordovan.Core.Var;
using SysUtils;

namespace ClientTests.Net;

/// <summary>
/// A sample session, from the server's first message to the main city. Its messages were built from their layouts, and
/// not recorded from a server.
/// </summary>
static class Golden
{
    public sealed record Step(int Number, bool FromServer, string Name, byte[] Message, byte[] Frame);

    public static readonly Step[] Steps =
    [
        .. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "golden", "frames.tsv"))
            .Skip(1)
            .Select(line => line.Split('\t'))
            .Select(row => new Step(
                int.Parse(row[0]),
                row[1] == "S",
                row[2],
                Convert.FromHexString(row[3]),
                Convert.FromHexString(row[4])
            )),
    ];

    public static byte[] Message(string name) => Steps.Single(step => step.Name == name).Message;
}

/// <summary>A receiver that records each callback as a line of text.</summary>
sealed class Listener
{
    public readonly GameClient Client = new();
    public readonly GameReceiver Receiver;
    public readonly List<string> Heard = [];

    public Listener()
    {
        Receiver = new(Client, new());
        for (var code = NetEventCode.on_add_more_object; code <= NetEventCode.on_world_info; code++)
        {
            var heard = code;
            Receiver.RegistCallBack(code, args => Heard.Add(heard + ": " + Text(args)));
        }
    }

    public void Receive(params byte[][] messages)
    {
        foreach (var message in messages)
            Receiver.ProcessMsg(message, message.Length);
    }

    public static string Text(VarStore args) =>
        string.Join(
            ", ",
            Enumerable
                .Range(0, args.GetCount())
                .Select(i => args.GetVarType(i) == VarType.VT_OBJECT ? "record" : args.GetVar(i)!.GetString())
        );

    /// <summary>Builds a message by hand.</summary>
    public static byte[] Message(int id, Action<StoreArchive> fields)
    {
        var to = StoreArchive.Load(new byte[64], 64);
        to.WriteInt8(id);
        fields(to);
        return to.GetData()[..to.GetLength()];
    }
}
