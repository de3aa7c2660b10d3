namespace Ordovan.GameLogic.UI;

// Using, buying, upgrading and resetting looks.
public sealed partial class ChangeSkinPanel
{
    const float Refunded = 0.9f;

    /// <summary>The part of the layout with the buttons to use, buy, upgrade and reset a look.</summary>
    public SceneObject? Orders => GetChild("MainPart");

    void OnClickUse(STYLE_TYPE type)
    {
        // The city reloads with its new look. If the player is in it, ask about unsaved changes first.
        if (type == STYLE_TYPE.STYLE_TYPE_INNER && API.Scene.CurSceneType == SceneType.MainCityScene)
            Unsaved.Leave(() => Use(type));
        else
            Use(type);
    }

    void Use(STYLE_TYPE type)
    {
        Spending.Send(mBtnUse.Owner, () => GetUsedLook(type), () => Raise(USE_EVENT, type, mStyleConfInfoId));
        LordPanelService.MakeRoom();
        if (type == STYLE_TYPE.STYLE_TYPE_INNER && API.Scene.CurSceneType == SceneType.MainScene)
            Raise(CLICK_INNER_CITY);
    }

    void OnClickBuy()
    {
        if (mLastOuterStyleConfInfo is not { } row || Era is null)
            return;
        StyleOrders? order = mTabIndex switch
        {
            STYLE_TYPE.STYLE_TYPE_OUTER => StyleOrders.CS_SUB_MSG_BUY_OUTER_STYLE,
            STYLE_TYPE.STYLE_TYPE_WARFLAG => StyleOrders.CS_SUB_MSG_BUY_WARFLAG_STYLE,
            STYLE_TYPE.STYLE_TYPE_SHIPFLAG => StyleOrders.CS_SUB_MSG_BUY_BOAT_STYLE,
            STYLE_TYPE.STYLE_TYPE_MARCHFLAG => StyleOrders.CS_SUB_MSG_BUY_MARCH_STYLE,
            // Looks for the inside of a city aren't sold.
            _ => null,
        };
        Ask(
            row,
            PriceAt(row, row.CurrentLevel),
            row.CurrentLevel,
            CanBuyWithFragments(row),
            "ChangeSkinPanel007",
            "ChangeSkinPanel006",
            () =>
            {
                if (order is not null)
                    Raise(BUY_EVENT, order, row);
            }
        );
    }

    void OnUpgrade()
    {
        const int firstEra = 2;
        if (mLastOuterStyleConfInfo is not { } row || Era is not { } era)
            return;
        var level = row.CurrentLevel;
        if (level >= row.Level && level is >= 1 and <= 3 && (int)era.CurAgeId <= firstEra + level - 1)
        {
            API.CommonUI.ShowSystemText(
                API.Text.GetSysString("ChangeSkinPanel004", era.GetTrendName(firstEra + level))
            );
            return;
        }
        Ask(
            row,
            UpgradeCost(row),
            level + 1,
            CanUpgradeWithFragments(row),
            "ChangeSkinPanel002",
            "ChangeSkinPanel005",
            () => Raise(BUY_EVENT, StyleOrders.CS_SUB_MSG_STYLE_UPDATE, row)
        );
    }

    void OnClickReset()
    {
        if (mLastOuterStyleConfInfo is not { } row)
            return;
        var refund = (int)MathF.Ceiling((PriceAt(row, row.CurrentLevel) - PriceAt(row, 1)) * Refunded);
        Spending.Ask(
            API.Text.GetUIString("UI_TrainGeneral_11", refund),
            () => row.CurrentLevel,
            () => Raise(BUY_EVENT, StyleOrders.CS_SUB_MSG_STYLE_RESET, row),
            "HeroCardInfoPanel_Reset"
        );
    }

    /// <summary>
    /// Asks the player to confirm the price, in silver or with fragments, and says which bonus the look then gives.
    /// </summary>
    static void Ask(
        StyleConfInfo row,
        int cost,
        int level,
        bool allowFragments,
        string silverOnly,
        string withFragments,
        Action yes
    )
    {
        var name = API.Text.GetUIString(row.Name + row.CurrentLevel);
        var fragments = allowFragments ? Fragments() : 0;
        if (!CanPay(cost, allowFragments))
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_Skin_NoSilver"));
            return;
        }
        var question =
            fragments < 1
                ? API.Text.GetUIString(silverOnly, cost, name)
                : API.Text.GetUIString(withFragments, Math.Min(cost, fragments), Math.Max(0, cost - fragments), name);
        var bonus = BonusOf(row, level);
        var before = level > row.CurrentLevel ? BonusOf(row, row.CurrentLevel) : "";
        // An upgrade may change only the picture, or replace the bonus with another one.
        if (bonus != before)
        {
            if (bonus.Length > 0)
                question += "\n" + API.Text.GetUIString("UI_Skin_WhileInUse", bonus);
            if (before.Length > 0)
                question += "\n" + API.Text.GetUIString("UI_Skin_Instead", before);
        }
        Spending.Ask(question, () => (Owned?.CanUse(row.ID), row.CurrentLevel, Fragments()), yes);
    }

    static string BonusOf(StyleConfInfo row, int level)
    {
        var buff = At(row.Buff.Split(','), level);
        return API.Buff.GetBufferInfo(buff) is { } known ? API.Text.GetBuffString(known.BuffDes) : buff;
    }

    static int Fragments() =>
        API.DataService.Get<MaterialInfoService>()?.GetMaterialCardCount(ItemIds.LookFragment) ?? 0;

    static bool CanPay(int cost, bool allowFragments) =>
        cost - (allowFragments ? Fragments() : 0) <= (API.DataService.Get<CapitalService>()?.Silver ?? 0);

    /// <summary>
    /// Returns whether the player can pay for an upgrade with fragments in the current era. This is also possible for
    /// looks that can only be bought with silver.
    /// </summary>
    static bool CanUpgradeWithFragments(StyleConfInfo row) => Era is { } era && (int)era.CurAgeId >= row.Epoch;

    static int UpgradeCost(StyleConfInfo row) =>
        row.CurrentLevel is >= 1 and var level && level < row.IntPrice.Length
            ? PriceAt(row, level + 1) - PriceAt(row, level)
            : 0;

    static int PriceAt(StyleConfInfo row, int level) =>
        level >= 1 && level <= row.IntPrice.Length ? row.IntPrice[level - 1] : 0;
}
