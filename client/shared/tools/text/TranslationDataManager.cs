namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The translations of texts that other players have written. Each text has a key, and the translations are stored
/// separately for each language in which the client has run. Panels get an event when a state has changed, and then
/// read it here.
/// </summary>
public static class TranslationDataManager
{
    /// <summary>Whether a text has been translated, or why not.</summary>
    public enum TranslationState
    {
        /// <summary>The original text is shown.</summary>
        NotTranslated,
        IsTranslating,
        TranslatedFailure,
        TranslatedSuccess,

        /// <summary>The player has used up the free translations of the day, and has no monthly card.</summary>
        TranslationCountLimit,

        /// <summary>The translation service is down for maintenance.</summary>
        TranslationMaintenance,

        /// <summary>The translation service doesn't know the language.</summary>
        TranslationNotSupportLan,
    }

    /// <summary>The seconds after which a translation that hasn't arrived counts as failed.</summary>
    const int FailureSecond = 15;

    /// <summary>
    /// How many texts a player without a monthly card can have translated each day. The server counts them, but only
    /// the client checks the limit.
    /// </summary>
    const int FreeTranslations = 100;
    const float CheckSeconds = 0.5f;

    const string CheckTranslationStateTimer = "CheckTranslationStateTimer111";

    static readonly Dictionary<LanguageType, Dictionary<string, string>> mTranlationDic = [];
    static readonly Dictionary<LanguageType, Dictionary<string, TranslationState>> mTranlationStateDic = [];

    /// <summary>The start of each request in progress, in server time.</summary>
    static readonly Dictionary<LanguageType, Dictionary<string, long>> mTranlationStateTimerDic = [];

    static TranslationDataManager() =>
        StaticState.OnReset(() =>
        {
            RoleUID = "";
            ClearTranslations();
        });

    /// <summary>
    /// Whether translations are available, which depends on the edition and on the game's settings. If not, there are
    /// no buttons for them.
    /// </summary>
    public static bool IsOffered =>
        (LaunchInfo.bInternet || LaunchInfo.bGM)
        && !LaunchInfo.bMiddleEast
        && API.Text.GetGameConfigString("OpenTranslation") != "0";

    /// <summary>The player to whom the translations belong.</summary>
    public static string RoleUID { get; private set; } = "";

    static Dictionary<string, string> Texts => GetForLanguage(mTranlationDic);
    static Dictionary<string, TranslationState> States => GetForLanguage(mTranlationStateDic);
    static Dictionary<string, long> Starts => GetForLanguage(mTranlationStateTimerDic);

    /// <summary>Called each time the player enters the game. Drops the translations of another player.</summary>
    public static void Init()
    {
        var role = API.Role.UniqueId;
        if (role.Length == 0)
            return;
        if (role != RoleUID)
            ClearTranslations();
        RoleUID = role;
        Stop();
        Helper.Timer.CreateRepeatTimer(CheckTranslationStateTimer, CheckSeconds, _ => CheckTimes());
        API.Event.Add(EventDefine.Chat_Error, OnChatError);
        API.Event.Add(EventDefine.Translation_Received, OnTranslated);
    }

    public static void Clear()
    {
        ClearTranslations();
        Stop();
    }

    /// <summary>
    /// Called when the player clicks the translation button of a text. Requests a translation, or switches between the
    /// translation and the original.
    /// </summary>
    /// <param name="roomID">The id of the chat channel, or 0 for other texts.</param>
    public static void OnTranslationStateChange(
        string transKey,
        string naturalContent,
        long roomID,
        OnEventDelegate? handler = null
    )
    {
        var state = GetTranslateState(transKey);
        if (state == TranslationState.IsTranslating)
            return;
        var newState = GetStateAfterClick(transKey, state);
        SetTranslateState(transKey, newState);
        NotifyChange(handler);
        if (newState == TranslationState.IsTranslating)
            API.Chat.SendTranslate(roomID, transKey, API.UITools.GetUnEmojiText(naturalContent));
    }

    static TranslationState GetStateAfterClick(string transKey, TranslationState state)
    {
        if (state == TranslationState.TranslatedSuccess)
            return TranslationState.NotTranslated;
        if (Texts.ContainsKey(transKey))
            return TranslationState.TranslatedSuccess;
        return API.Role.TranslationCount >= FreeTranslations && !API.Role.HasMonthCard
            ? TranslationState.TranslationCountLimit
            : TranslationState.IsTranslating;
    }

    public static TranslationState GetTranslateState(string key) => States.GetValueOrDefault(key);

    /// <summary>Returns the translation of a text, or an empty text if there is none.</summary>
    public static string GetTranslateContent(string key) => Texts.GetValueOrDefault(key, "");

    /// <summary>
    /// Returns the translation of a text if the player has switched to it. Null if they read only the original, or if
    /// the translation is empty.
    /// </summary>
    public static string? GetShownTranslation(string key) =>
        GetTranslateState(key) == TranslationState.TranslatedSuccess
        && GetTranslateContent(key) is { Length: > 0 } translation
            ? translation
            : null;

    public static void AddTranslateContent(string key, string text) => Texts[key] = text;

    /// <summary>
    /// Sets the state of a translation. For one that is being requested, this also starts the timeout.
    /// </summary>
    public static void SetTranslateState(string key, TranslationState state)
    {
        if (state == TranslationState.IsTranslating)
            Starts[key] = GameTime.GetServerTimestamp;
        else
            Starts.Remove(key);
        States[key] = state;
    }

    /// <summary>Returns the label of the translation button for a state, such as "Translating …".</summary>
    public static string GetStateContent(TranslationState state) =>
        state switch
        {
            TranslationState.NotTranslated or TranslationState.TranslatedSuccess => API.Text.GetUIString(
                "UI_Translate1" // "Translate"
            ),
            TranslationState.IsTranslating => API.Text.GetUIString("UI_Translate2"), // "Translating …"
            TranslationState.TranslatedFailure => API.Text.GetUIString("UI_Translate3"), // "Translation failed"
            TranslationState.TranslationMaintenance => API.Text.GetUIString("UI_Translate4"), // "Translation is down"
            TranslationState.TranslationCountLimit => API.Text.GetUIString("UI_Translate5"), // "No translations left…"
            // "Original"
            TranslationState.TranslationNotSupportLan => API.Text.GetUIString("UI_Translate6"),
            _ => "",
        };

    static void OnTranslated(ObjectEvent e)
    {
        if (e.data?.Get<TranslatedText>() is not { Text: { Length: > 0 } text, Key: var key })
            return;
        if (!API.Role.HasMonthCard)
            API.Chat.SendAddTranslationCount();
        AddTranslateContent(key, text);
        if (GetTranslateState(key) == TranslationState.TranslatedSuccess)
            return;
        SetTranslateState(key, TranslationState.TranslatedSuccess);
        NotifyChange();
    }

    static void OnChatError(ObjectEvent e)
    {
        if (e.data?.Get<ChatError>() is not { Reason: ChatRefusal.NotTranslated, Key: { } key, ServiceError: { } code })
            return;
        LogHelper.Log("TranslationErr: \tkey: ", key, "\tyoudaoErrorCode: ", code);
        SetTranslateState(
            key,
            code switch
            {
                TranslationErrors.LanguageNotSupported => TranslationState.TranslationNotSupportLan,
                _ when TranslationErrors.Unavailable.Contains(code) => TranslationState.TranslationMaintenance,
                _ => TranslationState.TranslatedFailure,
            }
        );
        NotifyChange();
    }

    /// <summary>Ends requests that take too long.</summary>
    static void CheckTimes()
    {
        var now = GameTime.GetServerTimestamp;
        List<string>? lateKeys = null;
        foreach (var (key, start) in Starts)
        {
            if (now - start < FailureSecond)
                continue;
            lateKeys ??= [];
            lateKeys.Add(key);
        }
        if (lateKeys is null)
            return;
        foreach (var key in lateKeys)
            SetTranslateState(key, TranslationState.TranslatedFailure);
        NotifyChange();
    }

    static void NotifyChange(OnEventDelegate? handler = null)
    {
        handler?.Invoke(new(EventDefine.Translation_Change, null));
        API.Event.Send(EventDefine.Translation_Change);
    }

    static Dictionary<string, T> GetForLanguage<T>(Dictionary<LanguageType, Dictionary<string, T>> languages)
    {
        if (!languages.TryGetValue(Language.LanguageVersion, out var entries))
        {
            entries = [];
            languages.Add(Language.LanguageVersion, entries);
        }
        return entries;
    }

    static void Stop()
    {
        Helper.Timer.DestroyTimer(CheckTranslationStateTimer);
        API.Event.Remove(EventDefine.Chat_Error, OnChatError);
        API.Event.Remove(EventDefine.Translation_Received, OnTranslated);
    }

    static void ClearTranslations()
    {
        mTranlationDic.Clear();
        mTranlationStateDic.Clear();
        mTranlationStateTimerDic.Clear();
    }
}
