using static Ordovan.GameLogic.UI.RedeployTipsStyle.TipsInfoType;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// A line about a tile: an icon with a name and a value, a plain text, a player with their rank, or a separator between
/// groups.
/// </summary>
[Layout("RedeployTipsCell")]
public sealed class RedeployTipsCell : ScrollCellBase
{
    /// <summary>Sent when a countdown in the line has ended.</summary>
    public const int CountdownEnded = 1001;

    const float RowHeight = 36;
    const float SeparatorHeight = 12;
    const float TextHeight = 30;
    const float TwoLinesHeight = 46;
    const int MaxLineWidth = 46;
    const char FirstWideLetter = '\u2E80';

    [Child("Separator")]
    SceneObject mSeparatorGo = null!;

    [Child("Title")]
    SceneObject mTitleGo = null!;

    [Child("Title/text")]
    CText mTitleTxt = null!;

    [Child("IconKeyValue")]
    SceneObject mIconKeyValue = null!;

    [Child("IconKeyValue/imgIcon")]
    CImage mIcon = null!;

    [Child("IconKeyValue/Layout/textKey")]
    CText mKey = null!;

    [Child("IconKeyValue/Layout/textValue")]
    CText mValue = null!;

    [Child("RoleHead")]
    SceneObject mHeadGo = null!;

    [Child("RoleHead/Head")]
    CImage mHeadImg = null!;

    [Child("RoleHead/HeadName")]
    CText mHeadNameTxt = null!;

    [Child("RoleHead/Rank")]
    CText mRankIndexTxt = null!;

    [Child("RoleHead/Btn")]
    CButton mHeadBtn = null!;

    public override void Init()
    {
        base.Init();
        mHeadBtn.Clicked.Add(() =>
        {
            if (m_data is TipsInfo { Type: RoleHeadPlayerName, Value: var player })
                API.UIService.Open<OtherLordPanelService>(new OtherLordPanelService.Arguments(player));
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        EndCountdown();
        if (value is not TipsInfo tip)
            return;
        var isText = IsText(tip);
        mSeparatorGo.SetActive(tip.Type == Separator);
        mTitleGo.SetActive(isText);
        mHeadGo.SetActive(tip.Type == RoleHeadPlayerName);
        mIconKeyValue.SetActive(tip.Type is not (Separator or RoleHeadPlayerName) && !isText);
        if (isText)
            ShowText(tip);
        else if (tip.Type == RoleHeadPlayerName)
            ShowHead(tip);
        else if (tip.Type != Separator)
            ShowValue(tip);
        ResetItemSize(((CanvasRect)Transform).Size with { Y = GetHeight(tip) });
    }

    static bool IsText(TipsInfo tip) => tip.Type is ClimateDesc or ResDesc or Occupy or RoleHeadTitle;

    /// <summary>
    /// Returns the height of a line, which the card needs before the line exists. A long text gets two lines, and
    /// smaller letters if it doesn't fit into them.
    /// </summary>
    public static float GetHeight(TipsInfo tip)
    {
        if (tip.Type == Separator)
            return SeparatorHeight;
        if (!IsText(tip))
            return RowHeight;
        return GetWidth(tip.Value) > MaxLineWidth ? TwoLinesHeight : TextHeight;
    }

    /// <summary>
    /// Returns the width of a text in narrow letters. Chinese letters count twice, and colour tags not at all.
    /// </summary>
    static int GetWidth(string text)
    {
        var width = 0;
        var isInTag = false;
        foreach (var letter in text)
        {
            isInTag = letter == '<' || isInTag;
            if (!isInTag)
                width += letter >= FirstWideLetter ? 2 : 1;
            isInTag = isInTag && letter != '>';
        }
        return width;
    }

    /// <summary>Shows a text. It can be valid only until a certain time, but that isn't shown as a countdown.</summary>
    void ShowText(TipsInfo tip)
    {
        SetText(mTitleTxt, tip.Value, tip.mTipsInfo?.LongColor);
        if (tip.Until > 0)
            Countdown.Start(mTitleTxt, tip.Until, () => Raise(CountdownEnded), static _ => { });
    }

    void ShowValue(TipsInfo tip)
    {
        var row = tip.mTipsInfo;
        mIcon.ChangeSprite(row?.Icon ?? "");
        SetText(mKey, tip.Standby.Length > 0 ? tip.Standby : API.Text.GetUIString(row?.Name ?? ""), row?.FirstColor);
        SetText(mValue, tip.Value, row?.SecondColor);
        if (tip.Until > 0)
            Countdown.Start(mValue, tip.Until, () => Raise(CountdownEnded));
    }

    /// <param name="color">The colour from the line's table row, with values from 0 to 255.</param>
    static void SetText(CText line, string text, Vector3? color)
    {
        line.text = text;
        if (color / byte.MaxValue is { } channels)
            line.Color = new(channels.X, channels.Y, channels.Z);
    }

    void ShowHead(TipsInfo tip)
    {
        SetText(mHeadNameTxt, tip.Value, tip.mTipsInfo?.LongColor);
        if (tip.Standby.Split('@') is not [var rank, var portrait])
            return;
        mRankIndexTxt.text = rank;
        API.UITools.SetPortrait(mHeadImg, Tolerant.Int(portrait));
    }

    public override void Destroy()
    {
        EndCountdown();
        base.Destroy();
    }

    void EndCountdown()
    {
        Countdown.End(mValue);
        Countdown.End(mTitleTxt);
    }
}
