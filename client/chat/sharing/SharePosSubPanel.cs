using ShareChannel = Ordovan.GameLogic.Service.SharePosSubPanelService.ShareChannel;
using ShareType = Ordovan.GameLogic.Service.SharePosSubPanelService.ShareType;

namespace Ordovan.GameLogic.UI;

/// <summary>A channel or another way to share something.</summary>
public sealed record ShareTypeCellData(
    string strTypeName,
    ChatTypeData chatTypeData,
    ShareChannel shareChannel = ShareChannel.Chat
);

/// <summary>The list of channels, and of other ways in which the player can share something.</summary>
[Layout("SharePosSubPanel")]
public sealed class SharePosSubPanel : IPanel
{
    /// <summary>Raised when the player chooses where to share, with the <see cref="ShareTypeCellData"/>.</summary>
    public const int CLICK_SHARE = 1008;

    const int MaxVisibleEntries = 8;
    const float EntryHeight = 60;
    const float FrameMargin = 100;

    [Child("Veil")]
    CButton mVeil = null!;

    [Child("Frame")]
    CanvasRect mFrame = null!;

    [Child("Frame/Close")]
    CButton mClose = null!;

    [Child("Frame/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mVeil.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mScroll.SetCellClass<ShareTypeCellItem>();
        Forward(mScroll, ShareTypeCellItem.ITEM_CLICK, CLICK_SHARE);
    }

    /// <summary>Lists the channels and other ways in which something can be shared.</summary>
    public void ShowTargets(ShareType type)
    {
        var targets = ListTargets(type);
        mFrame.Size = mFrame.Size with { Y = Math.Min(targets.Count, MaxVisibleEntries) * EntryHeight + FrameMargin };
        mScroll.Fill(targets);
    }

    static List<ShareTypeCellData> ListTargets(ShareType type)
    {
        var channels = ChatPanelService.IsOpen ? ChatTypeCellData.ListChannels() : [];
        var targets = channels
            .Where(static channel => channel.chatTypeData != ChatTypeData.CHATROOMTYPE_SYSTEM)
            .Select(static channel => new ShareTypeCellData(
                API.Text.GetUIString(
                    channel.chatTypeData >= ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN
                        ? "UI_ShareToGroup"
                        : "UI_ShareToChat",
                    channel.strTypeName
                ),
                channel.chatTypeData
            ))
            .ToList();
        // List the alliance first, because its members can help.
        targets =
        [
            .. targets.OrderByDescending(static target => target.chatTypeData == ChatTypeData.CHATROOMTYPE_GUILD),
        ];
        if (type is ShareType.DecarePos or ShareType.DecarePosFromCollectUI)
        {
            if (MailPanelService.IsOpen)
                targets.Add(new(API.Text.GetUIString("UI_ShareToMail"), default, ShareChannel.Mail));
            if (LaunchInfo.bGM)
                targets.AddRange([
                    // "Clipboard"
                    new(API.Text.GetUIString("UI_Share_06") + "2", default, ShareChannel.BoardWithFamousCityID),
                    new(API.Text.GetUIString("UI_Share_06"), default, ShareChannel.Board), // "Clipboard"
                ]);
        }
        return targets;
    }
}

/// <summary>The row of a channel, or of another way to share something.</summary>
[Layout("ShareTypeCellItem")]
public sealed class ShareTypeCellItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the row, with its <see cref="ShareTypeCellData"/>.</summary>
    public const int ITEM_CLICK = 2001;

    [Child("Btn")]
    CButton mBtn = null!;

    [Child("Btn/Text")]
    CText mText = null!;

    public override void Init()
    {
        base.Init();
        mBtn.Clicked.Add(() => Raise(ITEM_CLICK, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is ShareTypeCellData data)
            mText.text = data.strTypeName;
    }
}
