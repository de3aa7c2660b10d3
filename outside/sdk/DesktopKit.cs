using System.Text.Json;

namespace Outside.Sdk;

using Method = Func<IReadOnlyList<object?>, object?>;

/// <summary>
/// The platform kit of the desktop program. It does what a desktop can do, refuses everything else with the kit's own
/// messages, and sends no data away from the machine. <see cref="NotOffered"/> lists the methods that do nothing.
/// </summary>
public sealed partial class DesktopKit : IPlatformKit
{
    const string Channel = "android_official_oversea";
    const string Package = "ordovan";

    readonly IKitOwner owner;
    readonly Dictionary<string, Method> methods;
    string receiver = "MessageName";

    public DesktopKit(IKitOwner owner)
    {
        this.owner = owner;
        methods = new()
        {
            ["initGameObject"] = arguments => receiver = FirstText(arguments),
            ["setDebugModel"] = _ => null,
            ["initMobile"] = _ => null,
            // The desktop program has no splash screen to remove.
            ["onDestorySplash"] = _ => null,
            ["getChannelUnikit"] = _ => "",
            ["getMediaID"] = _ => "",
            ["getChannelAdressId"] = _ => owner.AddressId,
            ["getChannelUniqueName"] = _ => Channel,
            ["getAppPackage"] = _ => Package,
            ["getAppVersion"] = _ => owner.Version,
            // No answer, because the client ends its own session: an answer would send the player back to the login a
            // second time.
            ["logout"] = _ => null,
            ["getSystemLanguage"] = _ => SystemLanguage(),
            ["openBrowser"] = arguments => Do(() => owner.OpenLink(FirstText(arguments))),
            ["putPastPadString"] = arguments => Do(() => owner.Clipboard = FirstText(arguments)),
            ["pullPastPadString"] = _ => owner.Clipboard,
            ["crashSetSceneId"] = arguments => Do(() => owner.NoteScene(FirstText(arguments))),
            ["doRestartApp"] = _ => Do(owner.Restart),
            ["checkNewVersion"] = arguments =>
                Do(() =>
                    owner.OfferNewVersion(FirstText(arguments), answer =>
                        Send("onCheckNewVersion", answer.Replace(',', ';'))
                    )
                ),
            ["checkNewVersionNoCallback"] = arguments =>
                Do(() => owner.OfferNewVersion(FirstText(arguments), _ => { })),
        };
        AddDevice();
        AddRefusals();
        foreach (var name in NotOffered)
            methods[name] = _ => null;
    }

    /// <summary>
    /// Calls a method. The class name doesn't matter, because each method name means the same in all classes of the
    /// kit.
    /// </summary>
    public object? Call(string className, string method, IReadOnlyList<object?> arguments) =>
        methods.TryGetValue(method, out var call)
            ? call(arguments)
            : throw new MissingMethodException(className, method);

    /// <summary>Sends a message to the game. The game splits the data at commas, so no field may contain one.</summary>
    void Send(string method, string data) => owner.Send(receiver, JsonSerializer.Serialize(new { method, data }));

    static object? Do(Action action)
    {
        action();
        return null;
    }

    /// <summary>Returns the first argument as a text, or an empty one if there is none.</summary>
    static string FirstText(IReadOnlyList<object?> arguments) => arguments.FirstOrDefault()?.ToString() ?? "";
}
