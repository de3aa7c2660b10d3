using static Ordovan.GameLogic.UI.PersonalBuildUPanel.ResLoopScrollItemData;

namespace Ordovan.GameLogic.UI;

// The conditions for the next level, and how much of each the player has.
public sealed partial class PersonalBuildUPanel
{
    void ShowCondScroll()
    {
        // Work in progress is already paid for, so it has no conditions.
        mList = !UpGrading && mNextLvInfo is { } next ? [.. GetConditions(next)] : [];
        mConditionTitle.Owner.SetActive(mList.Count > 0);
        mConditions.Fill(mList);
    }

    /// <summary>Returns whether the work on the building can start.</summary>
    /// <param name="strNotice">The reason why the work can't start, from the first condition that isn't met.</param>
    bool bSatisfyConditions(out string strNotice)
    {
        if (isBeingAbandoned)
        {
            strNotice = API.Text.GetUIString("UIEstate_Busy");
            return false;
        }
        var missing = mList.Find(static row => row.State == UPGRADEITEM_STATE.GET_MORE);
        strNotice = missing switch
        {
            // Two conditions have this icon type: the limit on the number of buildings, which has an explanation, and
            // the level of the castle, which has none.
            { iconType: IconType.Build, BtnShowStr.Length: > 0 } => API.Text.GetUIString("UIEstate_Enough"),
            { iconType: IconType.Build } => API.Text.GetUIString(
                "PersonBuilding17", // "Needs castle level {0}."
                mNextLvInfo!.GetNeededCastleLevel(mProvince)
            ),
            _ => API.Text.GetStringPlus("UILessRes"),
        };
        return missing is null;
    }

    IEnumerable<ResLoopScrollItemData> GetConditions(DPersonalBuildInfo.LvInfo next)
    {
        var player = API.Role;
        if (
            IsNew
            && Tables.Get<DPerBuildCountInfoSer>()?.GetByBuildingType((int)mBuildInfo!.BuildingType) is { } row
            && API
                .DataService.Running<PersonalBuildDataService>()
                ?.GetBuildCountByPersonalBuildType(mBuildInfo.BuildingType)
                is { } builtCount
        )
        {
            var maxCount = EstateRules.MaxBuildings(
                row.BaseCount + row.NewWorldAdd,
                row.AdvLevel,
                row.AdvNobility,
                player.Level,
                player.Nobility
            );
            yield return new(
                builtCount < maxCount,
                IconType.Build,
                "",
                API.Text.GetUIString(
                    builtCount < maxCount
                        ? "PersonBuilding03" // "{0} of {1} built"
                        : "PersonBuilding04", // "{0} of {1} built"
                    builtCount,
                    maxCount
                ),
                API.Text.GetUIString(row.CondDesc)
            );
        }
        var castleLevel = next.GetNeededCastleLevel(mProvince);
        yield return new(
            player.MainCityLevel >= castleLevel,
            IconType.Build,
            "",
            // "Castle level {0}"
            API.Text.GetUIString("PersonBuilding08", Wording.Cost(player.MainCityLevel, castleLevel))
        );

        foreach (var price in GetOwnPrices(next.UpgradeCapitalConsume, next.ItemConsume))
            yield return price;
        if (Tables.Get<ResourcesIconSerializer>() is not { } icons)
            yield break;
        foreach (var price in next.UpgradeResourceConsume)
            if (
                price.ItemVaule != 0
                && API.DataService.Running<ResourceInfoService>()?.GetResource((ResType)price.ItemName) is { } stock
            )
                yield return AmountCondition(
                    IconType.Res,
                    API.Text.GetUIString("UIResTypeIcon" + price.ItemName),
                    API.Text.GetUIString(icons.GetResName(price.ItemName)),
                    price.ItemVaule,
                    stock.lNum
                );
    }

    /// <summary>Returns a row for each price in money or items, with the amount that the player has.</summary>
    public static IEnumerable<ResLoopScrollItemData> GetOwnPrices(
        IEnumerable<II_ItemInfo> money,
        IEnumerable<SI_ItemInfo> items
    )
    {
        if (API.DataService.Running<CapitalService>() is { } purse)
            foreach (var price in money)
                if (price.ItemVaule > 0)
                    yield return AmountCondition(
                        IconType.Res,
                        API.Text.GetUIString("UICapTypeIcon" + price.ItemName),
                        CapitalService.GetCapitalName((CapitalType)price.ItemName),
                        price.ItemVaule,
                        price.ItemName == (int)CapitalType.CAPITAL_COPPRE ? purse.Copprer : purse.Silver
                    );
        foreach (var item in items)
        {
            var ownedCount = API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(item.ItemName) ?? 0;
            if (ItemCondition(item.ItemName, item.ItemVaule, ownedCount) is { } row)
                yield return row;
        }
    }

    /// <summary>Returns the row for an item that the next level costs, or null if the item is unknown.</summary>
    public static ResLoopScrollItemData? ItemCondition(string? id, long needed, long owned) =>
        DSerMgr.Ins.SuperItemSer?.GetItemConfigInfo(id) is { } card
            ? AmountCondition(
                IconType.Item,
                (card.Icon is { Length: > 0 } icon ? icon : card.ImgBg) ?? "",
                API.Text.GetNameString(card.Name),
                needed,
                owned
            )
            : null;

    public static ResLoopScrollItemData AmountCondition(
        IconType icon,
        string picture,
        string name,
        long needed,
        long owned
    ) => new(owned >= needed, icon, picture, $"{name}  {Wording.Cost(owned, needed)}");

    /// <summary>A row in the list of conditions.</summary>
    /// <param name="BtnShowStr">The explanation that the row's button shows. Empty for none.</param>
    public sealed record ResLoopScrollItemData(
        UPGRADEITEM_STATE State,
        IconType iconType,
        string strIconName,
        string Condition,
        string BtnShowStr
    ) : IRowAbout
    {
        // Leave out the condition's text: it contains the player's stock, which changes all the time.
        object IRowAbout.About => (iconType, strIconName, BtnShowStr);

        /// <summary>The subject of a condition, which decides where its icon comes from.</summary>
        public enum IconType
        {
            /// <summary>A resource or money.</summary>
            Res,

            /// <summary>Any other condition, such as the level of the castle.</summary>
            Build,
            Item,
        }

        public ResLoopScrollItemData(bool isMet, IconType icon, string picture, string text, string explanation = "")
            : this(
                isMet ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE,
                icon,
                picture,
                isMet ? text : API.Text.GetUIString("StaticsFontColorRed2", text),
                explanation
            ) { }
    }

    /// <summary>A condition for building or upgrading, in a list.</summary>
    [Layout("EstateConditionCell")]
    public sealed class ResLoopScroll : ScrollCellBase
    {
        [Child("ResIcon")]
        CImage mResIcon = null!;

        [Child("BuildIcon")]
        CImage mBuildIcon = null!;

        [Child("RawIcon")]
        CRawImage mRawIcon = null!;

        [Child("Text")]
        CText mText = null!;

        [Child("State")]
        CStateImage mState = null!;

        [Child("btnShow")]
        CButton mExplain = null!;

        public override void Init()
        {
            base.Init();
            mExplain.Clicked.Add(() => API.CommonUI.ShowMsgBox((m_data as ResLoopScrollItemData)?.BtnShowStr ?? ""));
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not ResLoopScrollItemData row)
                return;
            mResIcon.Owner.SetActive(row.iconType == IconType.Res);
            mBuildIcon.Owner.SetActive(row.iconType == IconType.Build);
            mRawIcon.Owner.SetActive(row.iconType == IconType.Item);
            if (row.iconType == IconType.Res)
                mResIcon.ChangeSprite(row.strIconName);
            else if (row.iconType == IconType.Item)
                API.UITools.SetRawImage(mRawIcon, ResourceDefine.ItemIcon, row.strIconName, "default");
            mText.text = row.Condition;
            mState.SetState(row.State == UPGRADEITEM_STATE.SATISFY ? 1 : 0);
            mExplain.Owner.SetActive(row is { State: not UPGRADEITEM_STATE.SATISFY, BtnShowStr.Length: > 0 });
        }
    }
}
