/*
 * Draws the curtain from the player's BlackType and BlackCurTain and from the table row for that
 * type. OnShow draws it first, and MapCurtainService has FreshUI called again while the window
 * runs. FreshUI hands contest ids to the list, whose cells look up their own picture and name.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The curtain that hides the game while the world gets a new map, see <see cref="MapCurtainService"/>.
/// </summary>
[Layout("WaitforClearMapPanel")]
public sealed class WaitforClearMapPanel : IPanel
{
    [Child("Bg")]
    CRawImage mBg = null!;

    [Child("UIFrame/Tips")]
    CText mTips = null!;

    [Child("UIFrame/PlayModeScroll")]
    LoopHorizontalScrollRect mPlayMode = null!;

    public override void OnStart()
    {
        base.OnStart();
        // The list needs its cell class before FreshUI fills it.
        mPlayMode.SetCellClass<Waitf_PlayModeScrollCellClass>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        FreshUI();
    }

    /// <summary>Shows the time until the new map opens, and the contests there.</summary>
    public void FreshUI()
    {
        mTips.text = "";
        // Without a curtain or a table row, only the text is cleared; the list and background stay
        // as they are.
        if (
            API.Role.BlackType <= MapCurtainService.NoCurtain
            || Tables.Get<DWaitForCleanMapSer>()?.GetByBlackType(API.Role.BlackType) is not { } row
        )
            return;
        // BlackCurTain is the end time in server seconds, not a duration. At 0 the text is
        // emptied.
        Countdown.Start(mTips, API.Role.BlackCurTain, onChange: remainingSeconds =>
            mTips.text =
                remainingSeconds > 0
                    ? API.Text.GetUIString(row.Desc, API.UITools.GetTimeContent4(remainingSeconds))
                    : ""
        );
        mPlayMode.Fill(row.NextActivityID.FindAll(static id => id.Length > 0));
        API.UITools.SetRawImage(mBg, "", row.BgImg);
    }
}

/// <summary>A contest on the next map.</summary>
[Layout("PlayModeCell")]
public sealed class Waitf_PlayModeScrollCellClass : ScrollCellBase
{
    [Child("rawTex")]
    CRawImage mPicture = null!;

    [Child("imgNameBg/text")]
    CText mName = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not string id)
            return;
        // A name with a slash, such as "a/b", is passed with an empty path; a plain "b" is looked
        // up under BackgroundPath.
        if (Tables.Get<DAllianceActivityMainSer>()?.GetByID(id) is { SmallImage: { Length: > 0 } picture })
            API.UITools.SetRawImage(mPicture, picture.Contains('/') ? "" : ResourceDefine.BackgroundPath, picture);
        mName.text = API.Text.GetUIString(ContestIds.NameOf(id));
    }
}
