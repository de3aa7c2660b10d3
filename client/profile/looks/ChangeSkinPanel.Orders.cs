namespace Ordovan.GameLogic.UI;

// Using, buying, upgrading and resetting looks.
public sealed partial class ChangeSkinPanel
{
    /// <summary>The part of the layout with the buttons to use, buy, upgrade and reset a look.</summary>
    public SceneObject? Orders => GetChild("MainPart");

    void OnClickUse(STYLE_TYPE type)
    {
        // The city reloads with its new look. If the player is in it, ask about unsaved changes first.
        if (type == STYLE_TYPE.STYLE_TYPE_INNER && API.Scene.CurSceneType == SceneType.MainCityScene)
            Unsaved.Leave(() => UseLook(type));
        else
            UseLook(type);
    }

    void UseLook(STYLE_TYPE type)
    {
        SingleRequest.Send(mBtnUse.Owner, () => GetUsedLook(type), () => Raise(USE_EVENT, type, mStyleConfInfoId));
        LordPanelService.CloseIfSaved();
        if (type == STYLE_TYPE.STYLE_TYPE_INNER && API.Scene.CurSceneType == SceneType.MainScene)
            Raise(CLICK_INNER_CITY);
    }

    void OnClickBuy()
    {
        if (mLastOuterStyleConfInfo is not { } row || !LookRules.Purchases.TryGetValue(row.Type, out var order))
            return;
        AskToPay(
            row,
            LookRules.Price(row.IntPrice, row.Level),
            row.Level,
            CanBuyWithFragments(row),
            "ChangeSkinPanel007", // "{0} silver for {1}?"
            "ChangeSkinPanel006", // "{0} fragments and {1} silver for {2}?"
            () => Raise(BUY_EVENT, order, row)
        );
    }

    void OnUpgrade()
    {
        if (mLastOuterStyleConfInfo is not { } row || Era is not { } era)
            return;
        var level = row.CurrentLevel;
        if ((int)era.CurAgeId < LookRules.EraToRaise(level))
        {
            API.CommonUI.ShowSystemText(
                // "This look opens in the era "{0}"."
                API.Text.GetSysString("ChangeSkinPanel004", era.GetTrendName(LookRules.EraToRaise(level)))
            );
            return;
        }
        AskToPay(
            row,
            LookRules.PriceToRaise(row.IntPrice, level),
            level + 1,
            CanUpgradeWithFragments(row),
            "ChangeSkinPanel002", // "{0} silver for the next level of {1}?"
            "ChangeSkinPanel005", // "{0} fragments and {1} silver for the next level of {2}?"
            () => Raise(BUY_EVENT, StyleOrders.CS_SUB_MSG_STYLE_UPDATE, row)
        );
    }

    void OnClickReset()
    {
        if (mLastOuterStyleConfInfo is not { } row)
            return;
        var refund = LookRules.Refund(row.IntPrice, row.CurrentLevel);
        SingleRequest.Ask(
            API.Text.GetUIString("UI_TrainGeneral_11", refund), // "Back to the first level? You get {0} silver back."
            () => row.CurrentLevel,
            () => Raise(BUY_EVENT, StyleOrders.CS_SUB_MSG_STYLE_RESET, row),
            "HeroCardInfoPanel_Reset"
        );
    }

    /// <summary>
    /// Asks the player to confirm the price of a look, in silver or with fragments. If they can't pay, tells them so
    /// instead.
    /// </summary>
    /// <param name="level">The level that the look then has.</param>
    /// <param name="silverKey">The text key of the question if the player can only pay with silver.</param>
    /// <param name="fragmentKey">The text key of the question if the player has fragments to pay with.</param>
    static void AskToPay(
        StyleConfInfo row,
        int cost,
        int level,
        bool allowFragments,
        string silverKey,
        string fragmentKey,
        Action onConfirm
    )
    {
        var name = API.Text.GetUIString(row.Name + row.CurrentLevel);
        var fragments = allowFragments ? CountFragments() : 0;
        if (!CanPay(cost, allowFragments))
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_Skin_NoSilver"));
            return;
        }
        var question =
            fragments < 1
                ? API.Text.GetUIString(silverKey, cost, name)
                : API.Text.GetUIString(fragmentKey, Math.Min(cost, fragments), Math.Max(0, cost - fragments), name);
        var bonus = DescribeBonus(row, level);
        var currentBonus = level > row.CurrentLevel ? DescribeBonus(row, row.CurrentLevel) : "";
        // Mention the bonus only if it changes. An upgrade may change only the picture, or replace the bonus with
        // another one.
        if (bonus != currentBonus)
        {
            if (bonus.Length > 0)
                question += "\n" + API.Text.GetUIString("UI_Skin_WhileInUse", bonus);
            if (currentBonus.Length > 0)
                question += "\n" + API.Text.GetUIString("UI_Skin_Instead", currentBonus);
        }
        SingleRequest.Ask(question, () => (OwnedLooks?.CanUse(row.ID), row.CurrentLevel, CountFragments()), onConfirm);
    }

    static string DescribeBonus(StyleConfInfo row, int level)
    {
        var buff = GetEntryForLevel(row.Buff.Split(','), level);
        return API.Buff.GetBufferInfo(buff) is { } info ? API.Text.GetBuffString(info.BuffDes) : buff;
    }

    static int CountFragments() =>
        API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(ItemIds.LookFragment) ?? 0;

    static bool CanPay(int cost, bool allowFragments) =>
        cost - (allowFragments ? CountFragments() : 0) <= (API.DataService.Running<CapitalService>()?.Silver ?? 0);

    /// <summary>
    /// Returns whether the player can pay for an upgrade with fragments in the current era. This is also possible for
    /// looks that can only be bought with silver.
    /// </summary>
    static bool CanUpgradeWithFragments(StyleConfInfo row) =>
        Era is { } era && LookRules.TakesFragments(row.Epoch, (int)era.CurAgeId, isRaising: true);
}
