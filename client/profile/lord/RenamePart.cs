namespace Ordovan.GameLogic.UI;

/// <summary>
/// The page of the activities on which players change their name. A row of the table "Activity" adds it to the menu.
/// </summary>
[Layout("OperationActivityPanel", "Rename")]
public sealed class RenamePart(SceneObject go) : ISubUI(go)
{
    [Child("BtnGet")]
    CButton mBtnGet = null!;

    [Child("InputField/Input")]
    CInputField mInput = null!;

    public override void OnStart()
    {
        base.OnStart();
        mInput.MaxWidth = API.mFilterManager.LongestName;
        mBtnGet.Clicked.Add(OnClick);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        mInput.Text = "";
    }

    /// <summary>
    /// Asks the player to confirm the new name. It is read only once, so later typing can't change what they agreed to.
    /// </summary>
    void OnClick()
    {
        var name = mInput.Text.Trim();
        if (!API.mFilterManager.ComplainAbout(name))
            SingleRequest.Ask(
                "Activity_Rename",
                API.Text.GetUIString("UI_Rename_003", API.Role.Name, PlainText.Escape(name)), // "Change your name…"
                static () => API.Role.Name,
                () =>
                    SingleRequest.Send(
                        mBtnGet.Owner,
                        static () => API.Role.Name,
                        () => Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, new WideText(name))
                    )
            );
    }
}
