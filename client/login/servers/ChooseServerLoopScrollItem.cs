/*
 * Fills one cell with a server and reports clicks on it. SetData keeps the server in mItem and
 * draws its name, state and badge; a click then raises ChooseServerPanel_ServerItem with that same
 * mItem. SetState is static and uses only its arguments, so it can also draw a state on an image
 * outside a cell.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A server to choose: its name, how full it is, and whether it is new or recommended.</summary>
[Layout("ChooseServerCell")]
public sealed class ChooseServerLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised with the server that was clicked.</summary>
    public const int ChooseServerPanel_ServerItem = 2001;

    [Child("name")]
    CText mTextServerName = null!;

    [Child("busystate")]
    CImage mImageState = null!;

    [Child("bg")]
    CButton mBtnServer = null!;

    [Child("newtitle")]
    CRawImage mImageNew = null!;

    ServerInfo? mItem;

    public override void Init()
    {
        base.Init();
        mBtnServer.Clicked.Add(OnClickServer);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mItem = value as ServerInfo;
        if (mItem is null)
            return;
        mTextServerName.text = mItem.Name;
        SetState(mImageState, mItem.State);
        SetServerStyle(mItem);
    }

    /// <summary>Shows how full a server is, or that it is closed.</summary>
    public static void SetState(CImage fImageState, ServerState fServerState)
    {
        var sprite = fServerState switch
        {
            ServerState.weihu => "UI_login_weihu",
            ServerState.Youliang => "UI_login_liuchang",
            ServerState.Fanmang => "UI_login_fang",
            ServerState.Yongji => "UI_login_huobao",
            _ => "",
        };
        // A state without a case gives an empty name: the image keeps its former sprite and a
        // warning is logged.
        if (sprite.Length > 0)
            fImageState.ChangeSprite(sprite);
        else
            LogHelper.LogWarning("SetState type is error!:", fServerState);
    }

    void SetServerStyle(ServerInfo server)
    {
        // Recommended wins over new: a server that is both gets UI_login_jian. If it is neither,
        // the name is empty and the image is hidden, so no badge of an earlier server remains.
        var badge =
            server.Recommend == ServerStyle.Recommend ? "UI_login_jian"
            : server.NewService == ServerStyle.NewServer ? "UI_login_xin"
            : "";
        mImageNew.Owner.SetActive(badge.Length > 0);
        if (badge.Length > 0)
            API.UITools.SetRawImage(mImageNew, ResourceDefine.LanguageTexPath, badge);
    }

    void OnClickServer() => Raise(ChooseServerPanel_ServerItem, mItem);
}
