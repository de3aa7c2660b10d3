namespace Outside.Sdk;

/// <summary>
/// The platform kit as the game calls it: methods by name, which return immediately. If something takes longer, a
/// message brings the answer later.
/// </summary>
public interface IPlatformKit
{
    /// <summary>
    /// Calls a method. Returns null if it has no result or isn't offered, and throws if there is no such method.
    /// </summary>
    object? Call(string className, string method, IReadOnlyList<object?> arguments);
}

/// <summary>
/// The services that the kit needs from the program that it is a part of. All of them are used on the main thread only.
/// </summary>
public interface IKitOwner
{
    string UserFolder { get; }
    string Version { get; }

    /// <summary>The entry to use from the list of update servers, or "" for the default one.</summary>
    string AddressId { get; }

    (int Width, int Height) Screen { get; }
    string Clipboard { get; set; }

    /// <summary>Returns a short text that was saved in an earlier run, or "" if there is none.</summary>
    string ReadSetting(string key);
    void SaveSetting(string key, string value);

    /// <summary>The player's languages, the preferred one first, with codes such as "ja_JP".</summary>
    IReadOnlyList<string> Languages { get; }

    /// <summary>Returns whether the game has texts in a language.</summary>
    bool HasLanguage(string language);

    void OpenLink(string address);
    void Restart();

    /// <summary>Asks the player to install a newer program, if this web page names one.</summary>
    void OfferNewVersion(string page, Action<string> onAnswer);

    /// <summary>Sends a message to the scene object of that name, in a later frame.</summary>
    void Send(string sceneObject, string message);

    /// <summary>Notes for the crash log in which scene the player is.</summary>
    void NoteScene(string name);
}
