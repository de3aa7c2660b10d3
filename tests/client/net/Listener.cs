using ClientNet;
using Ordovan.Core.Var;
using SysUtils;

namespace ClientTests.Net;

/// <summary>A receiver that records each callback as a line of text.</summary>
sealed class Listener
{
    static readonly Dictionary<int, string> names = typeof(NetEventCode)
        .GetFields()
        .ToDictionary(static field => (int)field.GetRawConstantValue()!, static field => field.Name);

    public readonly GameClient Client = new();
    public readonly GameReceiver Receiver;
    public readonly List<string> Heard = [];

    public Listener()
    {
        Receiver = new(Client, new());
        for (var code = NetEventCode.on_add_more_object; code <= NetEventCode.on_world_info; code++)
        {
            var name = NameOf(code);
            Receiver.RegistCallBack(code, args => Heard.Add(name + ": " + Text(args)));
        }
    }

    /// <summary>Returns the name of a code from <see cref="NetEventCode"/>.</summary>
    public static string NameOf(int code) => names[code];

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

    /// <summary>Builds a message from its id and the fields that the function writes.</summary>
    public static byte[] Message(int id, Action<StoreArchive> fields)
    {
        var to = StoreArchive.Load(new byte[64], size: 64);
        to.WriteInt8(id);
        fields(to);
        return to.GetData()[..to.GetLength()];
    }
}
