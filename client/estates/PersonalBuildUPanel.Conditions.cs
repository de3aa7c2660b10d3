using static Ordovan.GameLogic.UI.PersonalBuildUPanel.ResLoopScrollItemData;

namespace Ordovan.GameLogic.UI;

// What the next level needs, and how much of that is there.
public sealed partial class PersonalBuildUPanel
{
    const int Copper = 1;

    void ShowCondScroll()
    {
        // What goes on already is paid for.
        mList = !UpGrading && mNextLvInfo is { } next ? [.. ConditionsOf(next)] : [];
        mConditionTitle.Owner.SetActive(mList.Count > 0);
        Fill(mConditions, mList);
    }

    /// <param name="strNotice">What the player reads when something is missing: that which stands first in the list.</param>
    bool bSatisfyConditions(out string strNotice)
    {
        if (fallsSoon)
        {
            strNotice = API.Text.GetUIString("UIEstate_Busy");
            return false;
        }
        var missing = mList.Find(static row => row.State == UPGRADEITEM_STATE.GET_MORE);
        strNotice = missing switch
        {
            // Only how many there may be is explained.
            { iconType: IconType.Build, BtnShowStr.Length: > 0 } => API.Text.GetUIString("UIEstate_Enough"),
            { iconType: IconType.Build } => API.Text.GetUIString("PersonBuilding17", mNextLvInfo!.CastleFor(mProvince)),
            _ => API.Text.GetStringPlus("UILessRes"),
        };
        return missing is null;
    }

    IEnumerable<ResLoopScrollItemData> ConditionsOf(DPersonalBuildInfo.LvInfo next)
    {
        var role = API.Role;
        if (IsNew && API.Serial.GetXmlSerializer<DPerBuildCountInfoSer>()?.GetByBuildingType((int)mBuildInfo!.BuildingType) is { } row
            && API.DataService.Running<PersonalBuildDataService>()?.GetBuildCountByPersonalBuildType(mBuildInfo.BuildingType) is { } built)
        {
            var allowed = EstateRules.Allowed(row.BaseCount + row.NewWorldAdd, row.AdvLevel, row.AdvNobility, role.Level, role.Nobility);
            yield return new(built < allowed, IconType.Build, "",
                API.Text.GetUIString(built < allowed ? "PersonBuilding03" : "PersonBuilding04", built, allowed), API.Text.GetUIString(row.CondDesc));
        }
        var castle = next.CastleFor(mProvince);
        yield return new(role.MainCityLevel >= castle, IconType.Build, "", API.Text.GetUIString("PersonBuilding08", Wording.Cost(role.MainCityLevel, castle)));

        foreach (var price in OwnPrices(next.UpgradeCapitalConsume, next.ItemConsume)) yield return price;
        if (API.Serial.GetSerializer<ResourcesIconSerializer>() is not { } icons) yield break;
        foreach (var price in next.UpgradeResourceConsume)
            if (price.ItemVaule != 0 && API.DataService.Running<ResourceInfoService>()?.GetResource((ResType)price.ItemName) is { } stock)
                yield return Amount(IconType.Res, API.Text.GetUIString("UIResTypeIcon" + price.ItemName),
                    API.Text.GetUIString(icons.GetResName(price.ItemName)), price.ItemVaule, stock.lNum);
    }

    /// <summary>What the player himself gives: money, and things out of his bag.</summary>
    public static IEnumerable<ResLoopScrollItemData> OwnPrices(IEnumerable<II_ItemInfo> money, IEnumerable<SI_ItemInfo> things)
    {
        if (API.DataService.Running<CapitalService>() is { } purse)
            foreach (var price in money)
                if (price.ItemVaule > 0)
                    yield return Amount(IconType.Res, API.Text.GetUIString("UICapTypeIcon" + price.ItemName),
                        CapitalService.GetCapitalName((CapitalType)price.ItemName),
                        price.ItemVaule, price.ItemName == Copper ? purse.Copprer : purse.Silver);
        foreach (var thing in things)
            if (OfItem(thing.ItemName, thing.ItemVaule, API.DataService.Get<MaterialInfoService>()?.GetMaterialCardCount(thing.ItemName) ?? 0) is { } row)
                yield return row;
    }

    /// <summary>Null when no such thing is known.</summary>
    public static ResLoopScrollItemData? OfItem(string? id, long needed, long has) => DSerMgr.Ins.SuperItemSer?.GetItemConfigInfo(id) is { } card
        ? Amount(IconType.Item, (card.Icon is { Length: > 0 } icon ? icon : card.ImgBg) ?? "", API.Text.GetNameString(card.Name), needed, has)
        : null;

    public static ResLoopScrollItemData Amount(IconType icon, string picture, string name, long needed, long has) =>
        new(has >= needed, icon, picture, $"{name}  {Wording.Cost(has, needed)}");

    /// <summary>One condition.</summary>
    /// <param name="BtnShowStr">Explains it to whoever asks.</param>
    public sealed record ResLoopScrollItemData(UPGRADEITEM_STATE State, IconType iconType, string strIconName, string Condition, string BtnShowStr)
        : IRowAbout
    {
        // What the player holds changes all the time.
        object IRowAbout.About => (iconType, strIconName, BtnShowStr);

        public enum IconType { Res, Build, Item }

        public ResLoopScrollItemData(bool met, IconType icon, string picture, string text, string explanation = "") : this(
            met ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE, icon, picture,
                met ? text : API.Text.GetUIString("StaticsFontColorRed2", text), explanation) { }
    }

    [Layout("EstateConditionCell")]
    public sealed class ResLoopScroll : ScrollCellBase
    {
        [Child("ResIcon")] CImage mResIcon = null!;
        [Child("BuildIcon")] CImage mBuildIcon = null!;
        [Child("RawIcon")] CRawImage mRawIcon = null!;
        [Child("Text")] CText mText = null!;
        [Child("State")] CStateImage mState = null!;
        [Child("btnShow")] CButton mExplain = null!;

        public override void Init()
        {
            base.Init();
            mExplain.Clicked.Add(() => API.CommonUI.ShowMsgBox((m_data as ResLoopScrollItemData)?.BtnShowStr ?? ""));
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not ResLoopScrollItemData row) return;
            mResIcon.Owner.SetActive(row.iconType == IconType.Res);
            mBuildIcon.Owner.SetActive(row.iconType == IconType.Build);
            mRawIcon.Owner.SetActive(row.iconType == IconType.Item);
            if (row.iconType == IconType.Res) mResIcon.ChangeSprite(row.strIconName);
            else if (row.iconType == IconType.Item) API.UITools.SetRawImage(mRawIcon, ResourceDefine.ItemIcon, row.strIconName, "default");
            mText.text = row.Condition;
            mState.SetState(row.State == UPGRADEITEM_STATE.SATISFY ? 1 : 0);
            mExplain.Owner.SetActive(row is { State: not UPGRADEITEM_STATE.SATISFY, BtnShowStr.Length: > 0 });
        }
    }
}
