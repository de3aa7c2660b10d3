namespace Ordovan.GameLogic.UI;

/// <summary>
/// The draft of the window for writing, which is stored on this device for each account until it is sent.
/// </summary>
static class MailDraft
{
    static AidedService Device => Helper.Sdk.Aided;

    static string TextKey => API.Role.AccountID + "MailDraft";
    static string RecipientKey => API.Role.AccountID + "MailRecipients";
    static string TypeKey => API.Role.AccountID + "MailType";

    public static (string Text, string Recipient, WriteMailPanel.eChooseType Type) Load() =>
        (
            Device.GetDataFromDevice(TextKey, ""),
            Device.GetDataFromDevice(RecipientKey, ""),
            (WriteMailPanel.eChooseType)Tolerant.Int(Device.GetDataFromDevice(TypeKey, ""))
        );

    public static void Save(string text, string recipient, WriteMailPanel.eChooseType type)
    {
        Device.SaveDataToDevice(TextKey, text, isUpdate: false);
        Device.SaveDataToDevice(TypeKey, ((int)type).ToString(), isUpdate: false);
        Device.SaveDataToDevice(RecipientKey, recipient, isUpdate: true);
    }

    /// <summary>
    /// Deletes the draft if it is the private message that was just delivered. The window for writing can't do this,
    /// because the player may have closed it before the delivery.
    /// </summary>
    public static void DeleteIfSent(string recipient, string text)
    {
        var draft = Load();
        if (draft.Text == text && draft.Recipient.Trim() == recipient)
            Device.SaveDataToDevice(TextKey, "", isUpdate: true);
    }
}
