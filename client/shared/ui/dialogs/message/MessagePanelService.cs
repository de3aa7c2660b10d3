namespace Ordovan.GameLogic.Service;

public sealed class MessagePanelService : MessageService<MessagePanel>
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
        string titleContent,
        bool showTipToggle,
        bool alwaysShow,
        Func<bool>? stands = null
    )
    {
        var request = Request(
            text,
            type,
            okCall,
            okParams,
            cancelCall,
            cancelParams,
            confrContent,
            cancelContent,
            titleContent
        );
        request.AddBool(showTipToggle);
        request.AddBool(alwaysShow);
        request.AddObject(stands);
        ShowMsgPanel(request);
    }
}
