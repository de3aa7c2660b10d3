using Outside.Sdk;

namespace Ordovan.Core.Helpers;

/// <summary>The functions of this program that the platform SDK uses.</summary>
public sealed class KitOwner : IKitOwner
{
    static KitOwner() => StaticState.OnReset(() => StartAddressId = "");

    /// <summary>The id of the update server. Set before the game starts.</summary>
    public static string StartAddressId { get; set; } = "";

    public string UserFolder => Host.UserFolder;
    public string Version => Config.LocalVersion ?? "";
    public string AddressId => StartAddressId;
    public (int Width, int Height) Screen => (Engine.Screen.Width, Engine.Screen.Height);

    public string Clipboard
    {
        get => Host.Clipboard;
        set => Host.Clipboard = value;
    }

    public string ReadSetting(string key) => Prefs.Get(key, "");

    public void SaveSetting(string key, string value)
    {
        Prefs.Set(key, value);
        Prefs.Save();
    }

    public IReadOnlyList<string> Languages => Host.Languages;

    public bool HasLanguage(string language) =>
        Language.OfLocale(language) is { } knownLanguage && Language.Languages.Contains(knownLanguage);

    public void OpenLink(string address) => Host.OpenLink(address);

    public void Restart() => App.Instance.ResetApp();

    public void OfferNewVersion(string page, Action<string> onAnswer) => NewVersion.Offer(page, onAnswer);

    /// <summary>Passes a message of the platform's SDK to the listener on the scene object with this name.</summary>
    public void Send(string sceneObject, string message) =>
        GameLoop.Post(() =>
        {
            if (SceneObject.Find(sceneObject)?.Get<MessageListenner>() is { } listener)
                listener.OnMessage(message);
            else
                Engine.Log.Warning($"Nobody listens at \"{sceneObject}\".");
        });

    public void NoteScene(string name) => Helper.Sdk.mLogCollector?.InScene(name);
}
