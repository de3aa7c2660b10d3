namespace Outside.Sdk;

/// <summary>The platform's kit as the game calls it: methods by name that return at once. What takes longer is answered later, with a message.</summary>
public interface IPlatformKit
{
    /// <summary>Null for a method without a result and for one that is not offered. Throws when there is no such method.</summary>
    object? Call(string className, string method, IReadOnlyList<object?> arguments);
}

/// <summary>What the kit needs of the program that it is a part of. All of it is used on the main thread only.</summary>
public interface IKitOwner
{
    string UserFolder { get; }
    string Version { get; }
    /// <summary>Another entry of the list of update servers than the usual one; "" for that.</summary>
    string AddressId { get; }
    (int Width, int Height) Screen { get; }
    string Clipboard { get; set; }

    /// <summary>A small text that outlives the program; "" when there is none.</summary>
    string Remembered(string key);
    void Remember(string key, string value);

    /// <summary>What the player reads, best first, with codes such as "ja_JP".</summary>
    IReadOnlyList<string> Languages { get; }
    /// <summary>Whether the game has texts for such a code.</summary>
    bool Speaks(string language);

    void OpenLink(string address);
    void Restart();
    /// <summary>Asks the player to install a newer program when that page names one.</summary>
    void OfferNewVersion(string page, Action<string> answered);

    /// <summary>Hands a message to the scene object of that name, in a later frame.</summary>
    void Send(string sceneObject, string message);

    /// <summary>For the crash log: where the player is.</summary>
    void InScene(string name);
}
