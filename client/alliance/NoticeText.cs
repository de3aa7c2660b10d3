/*
 * Keeps the last notice given to Show, so that a click on the button and each Translation_Change
 * event can work on it without the caller.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The displayed notice of an alliance, with a button that translates it.</summary>
sealed class NoticeText
{
    readonly CText text;
    readonly CText state;
    readonly CButton button;
    string notice = "";

    public NoticeText(CText text, CButton button, CText state, Subscriptions subscriptions)
    {
        this.text = text;
        this.button = button;
        this.state = state;
        button.Clicked.Add(() => TranslationDataManager.OnTranslationStateChange(Key, notice, roomID: 0));
        subscriptions.Listen(EventDefine.Translation_Change, _ => Show(notice));
    }

    /// <summary>
    /// Built from the notice's own text, so an edited notice asks for a translation under a new
    /// key.
    /// </summary>
    string Key => API.UITools.GetTranslationKey("AllianceNotice_" + notice);

    public void Show(string newNotice)
    {
        notice = newNotice;
        button.Owner.SetActive(notice.Length > 0 && TranslationDataManager.IsOffered);
        state.text = TranslationDataManager.GetStateContent(TranslationDataManager.GetTranslateState(Key));
        // Without a translation to show, this falls back to the notice itself, or to a placeholder
        // if it is empty.
        text.text = TranslationDataManager.GetShownTranslation(Key)
            ?? (notice.Length > 0 ? PlainText.WithOwnDirection(notice) : API.Text.GetUIString("UIAlliance_NoNotice"));
    }
}
