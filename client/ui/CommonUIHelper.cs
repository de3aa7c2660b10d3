namespace Ordovan.GameLogic.UI;

public enum MessageBoxType { OK, OK_CANCEL }

public sealed class CommonUIHelper
{
    /// <summary>Before the update stage: the dialogs that any feature may need.</summary>
    public void Init() { }
    /// <summary>After the first scene was asked for.</summary>
    public void InitDelayService() { }

    public void ShowMsgBox(string text, MessageBoxType type = MessageBoxType.OK, Action<VarStore?>? okCall = null, VarStore? okParams = null,
        Action<VarStore?>? cancelCall = null, VarStore? cancelParams = null, string confrContent = "", string cancelContent = "", string titleContent = "",
        bool showTipToggle = false, bool alwaysShow = false) => Shell.Note("The message box");

    /// <param name="ePanelType">0 connect, 1 modal, 2 block.</param>
    public void OpenWaitPanel(float iTime, int ePanelType, string strTips, Action? fnTimeOut) => Shell.Note("The wait panel");

    public void CloseWaitPanel() { }
    public void OnSceneLoading() { }
    public void Close() { }
}
