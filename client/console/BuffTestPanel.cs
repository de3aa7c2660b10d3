/*
 * Lists buff ids in two tabs, role and main city. Ask sends a query for each, Take sorts and
 * stores the answer, and Fill shows the list that the selected toggle picks. Switching tabs only
 * redraws the stored lists and sends no query.
 */
using Common;

namespace Ordovan.GameLogic.UI;

/// <summary>A test window that lists the buffs on the player and on the main city.</summary>
[Layout("BuffTestPanel")]
public sealed class BuffTestPanel : IPanel
{
    const int City = 1;

    [Child("CToggleGroup")]
    CToggleGroup mCToggleGroup = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    [Child("Close")]
    CButton mClose = null!;

    List<string> mRoleBuff = [];
    List<string> mCityBuff = [];
    int shown;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mLoopVerticalScrollRect.SetCellClass<BuffCell>();
        mCToggleGroup.OnNotifyToggleOnEvent.Add(toggle =>
        {
            shown = toggle.ToggleIndex;
            Fill();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        Ask();
    }

    /// <summary>
    /// Can be called again while the panel is open: the old lists stay until their answers replace
    /// them. The answers may come in either order, since each writes only its own list.
    /// </summary>
    public void Ask()
    {
        API.Buff.QueryRoleBuff(API.Role.UniqueId, QUERYTYPE.ALL, (_, buffs) => Take(ref mRoleBuff, buffs));
        API.Buff.QueryCityBuff(API.Role.MainCityUID, QUERYTYPE.ALL, (_, buffs) => Take(ref mCityBuff, buffs));
    }

    /// <summary>Stores the buffs, and shows them if the window is still open.</summary>
    void Take(ref List<string> list, BuffObject buffs)
    {
        list = [.. buffs.mBuffList.Order(StringComparer.Ordinal)];
        // An answer can arrive after the window has closed; the list is still stored, but the view
        // is left alone.
        if (UIPrefab is not null)
            Fill();
    }

    void Fill()
    {
        // The list must be set before the refill, which builds the rows from it.
        mLoopVerticalScrollRect.SetObjectsToFill(shown == City ? mCityBuff : mRoleBuff);
        mLoopVerticalScrollRect.RefillCells();
    }
}

[Layout("BuffCell")]
public sealed class BuffCell : ScrollCellBase
{
    [Child("BuffID")]
    CText BuffID = null!;

    [Child("BuffName")]
    CText BuffName = null!;

    [Child("EffectID")]
    CText EffectID = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not string id)
            return;
        var buff = API.Buff.GetBufferInfo(id);
        (BuffID.text, BuffName.text, EffectID.text) = (
            id,
            buff is null ? "" : API.Text.GetBuffString(buff.BuffDes),
            buff?.EffectID ?? ""
        );
    }
}
