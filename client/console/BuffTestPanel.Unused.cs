/*
 * Showing the panel sends two queries, one for the role and one for the main city, and each answer
 * replaces its own sorted list of buff ids. Fill hands the list of the selected tab to the scroll
 * view, whose BuffCell rows look up each id and write its texts.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Not in use: a test window that lists the buffs on the player and on the main city.</summary>
[Layout("BuffTestPanel")]
public sealed class BuffTestPanel : IPanel
{
    const int CityTab = 1;

    [Child("CToggleGroup")]
    CToggleGroup mCToggleGroup = null!;

    [Child("LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    [Child("Close")]
    CButton mClose = null!;

    List<string> mRoleBuff = [];
    List<string> mCityBuff = [];
    /// <summary>
    /// Index of the selected toggle: 1 picks the city list, any other value, such as the initial 0,
    /// the role list.
    /// </summary>
    int shownTab;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mLoopVerticalScrollRect.SetCellClass<BuffCell>();
        mCToggleGroup.OnNotifyToggleOnEvent.Add(toggle =>
        {
            shownTab = toggle.ToggleIndex;
            Fill();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        QueryBuffs();
    }

    public void QueryBuffs()
    {
        API.Buff.QueryRoleBuff(API.Role.UniqueId, QUERYTYPE.ALL, (_, buffs) => Store(ref mRoleBuff, buffs));
        API.Buff.QueryCityBuff(API.Role.MainCityUID, QUERYTYPE.ALL, (_, buffs) => Store(ref mCityBuff, buffs));
    }

    /// <summary>Stores the buffs, and shows them if the window is still open.</summary>
    void Store(ref List<string> list, BuffObject buffs)
    {
        // Ordinal order compares character codes, so "B10" comes before "B2" whatever the system's
        // language.
        list = [.. buffs.mBuffList.Order(StringComparer.Ordinal)];
        if (UIPrefab is not null)
            Fill();
    }

    void Fill() => mLoopVerticalScrollRect.Fill(shownTab == CityTab ? mCityBuff : mRoleBuff);
}

/// <summary>A buff in the list.</summary>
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
        // An id without buff information still gets its row; the other two texts are emptied,
        // which also clears what the cell showed before.
        var buff = API.Buff.GetBufferInfo(id);
        BuffID.text = id;
        BuffName.text = buff is null ? "" : API.Text.GetBuffString(buff.BuffDes);
        EffectID.text = buff?.EffectID ?? "";
    }
}
