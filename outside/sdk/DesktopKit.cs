using System.Text.Json;

namespace Outside.Sdk;

using Method = Func<IReadOnlyList<object?>, object?>;

/// <summary>
/// The kit of the desktop program. It does what a desktop can do, refuses with the kit's own messages what it cannot, and
/// sends nothing off the machine. See <see cref="NotOffered"/> for what has no answer at all.
/// </summary>
public sealed partial class DesktopKit : IPlatformKit
{
    const string Channel = "android_official_oversea", Package = "ordovan";

    readonly IKitOwner owner;
    readonly Dictionary<string, Method> methods;
    string receiver = "MessageName";

    public DesktopKit(IKitOwner owner)
    {
        this.owner = owner;
        methods = new()
        {
            ["initGameObject"] = a => receiver = Text(a, 0),
            ["setDebugModel"] = _ => null,
            ["initMobile"] = _ => null,
            // The window has no picture of its own before the first frame.
            ["onDestorySplash"] = _ => null,
            ["getChannelUnikit"] = _ => "",
            ["getMediaID"] = _ => "",
            ["getChannelAdressId"] = _ => owner.AddressId,
            ["getChannelUniqueName"] = _ => Channel,
            ["getAppPackage"] = _ => Package,
            ["getAppVersion"] = _ => owner.Version,
            // The client ends its own session; an answer would send the player back to the login a second time.
            ["logout"] = _ => null,
            ["getSystemLanguage"] = _ => SystemLanguage(),
            ["openBrowser"] = a => Do(() => owner.OpenLink(Text(a, 0))),
            ["putPastPadString"] = a => Do(() => owner.Clipboard = Text(a, 0)),
            ["pullPastPadString"] = _ => owner.Clipboard,
            ["crashSetSceneId"] = a => Do(() => owner.InScene(Text(a, 0))),
            ["doRestartApp"] = _ => Do(owner.Restart),
            ["checkNewVersion"] = a => Do(() => owner.OfferNewVersion(Text(a, 0), answer => Send("onCheckNewVersion", answer.Replace(',', ';')))),
            ["checkNewVersionNoCallback"] = a => Do(() => owner.OfferNewVersion(Text(a, 0), _ => { })),
        };
        AddDevice();
        AddRefusals();
        foreach (var name in NotOffered) methods[name] = _ => null;
    }

    /// <summary>All classes of the kit lead here: a name means the same in each of them.</summary>
    public object? Call(string className, string method, IReadOnlyList<object?> arguments) =>
        methods.TryGetValue(method, out var call) ? call(arguments) : throw new MissingMethodException(className, method);

    /// <summary>Fields of the data are split at commas, so none may hold one.</summary>
    void Send(string method, string data) => owner.Send(receiver, JsonSerializer.Serialize(new { method, data }));

    static object? Do(Action action)
    {
        action();
        return null;
    }

    static string Text(IReadOnlyList<object?> arguments, int i) => i < arguments.Count ? arguments[i]?.ToString() ?? "" : "";
}
