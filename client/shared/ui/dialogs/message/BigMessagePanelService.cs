namespace Ordovan.GameLogic.Service;

public sealed class BigMessagePanelService : MessageService<BigMessagePanel>
{
    public void ShowMsgPanel(
        string text,
        MessageBoxType type,
        MessageDialog.MsgOkCallBack? okCall,
        VarStore? okParams,
        MessageDialog.MsgOkCallBack? cancelCall,
        VarStore? cancelParams,
        string confrContent,
        string cancelContent,
        string titleContent
    ) =>
        ShowMsgPanel(
            Request(text, type, okCall, okParams, cancelCall, cancelParams, confrContent, cancelContent, titleContent)
        );
}
