namespace Ordovan.GameLogic.UI;

// Using, buying, upgrading and resetting looks.
public sealed partial class ChangeSkinPanel
{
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
        SingleRequest.Send(mBtnUse.Owner, () => GetUsedLook(type), () => Raise(USE_EVENT, type, selectedLook?.ID ?? 0));
        LordPanelService.CloseIfSaved();
        if (type == STYLE_TYPE.STYLE_TYPE_INNER && API.Scene.CurSceneType == SceneType.MainScene)
            Raise(CLICK_INNER_CITY);
    }

    void OnClickBuy()
    {
        if (selectedLook is { } look && LookRules.Purchases.ContainsKey(look.Type))
            AskToPay(
                look,
                isUpgrade: false,
                "ChangeSkinPanel007", // "{0} silver for {1}?"
                "ChangeSkinPanel006" // "{0} fragments and {1} silver for {2}?"
            );
    }

    void OnUpgrade()
    {
        if (selectedLook is not { } look || Era is not { } era)
            return;
        var neededEra = LookRules.EraToUpgrade(GetLevel(look));
        if ((int)era.CurAgeId < neededEra)
            // "This look opens in the era "{0}"."
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ChangeSkinPanel004", era.GetTrendName(neededEra)));
        else
            AskToPay(
                look,
                isUpgrade: true,
                "ChangeSkinPanel002", // "{0} silver for the next level of {1}?"
                "ChangeSkinPanel005" // "{0} fragments and {1} silver for the next level of {2}?"
            );
    }

    void OnClickReset()
    {
        if (selectedLook is not { } look)
            return;
        var refund = LookRules.Refund(look.IntPrice, GetLevel(look));
        SingleRequest.Ask(
            "HeroCardInfoPanel_Reset",
            API.Text.GetUIString("UI_TrainGeneral_11", refund), // "Back to the first level? You get {0} silver back."
            () => GetLevel(look),
            () => Request(Reset, look),
            "HeroCardInfoPanel_Reset"
        );
    }

    /// <summary>
    /// Asks the player to confirm the price of a look or of its next level. If they can't pay, tells them so instead.
    /// </summary>
    /// <param name="silverKey">The text key of the question if the player pays only with silver.</param>
    /// <param name="fragmentKey">The text key of the question if the player has fragments to pay with.</param>
    void AskToPay(StyleConfInfo look, bool isUpgrade, string silverKey, string fragmentKey)
    {
        if (!CanPay(look, isUpgrade))
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString(LookRules.TooExpensive));
            return;
        }
        var level = GetLevel(look);
        var name = API.Text.GetUIString(look.Name + level);
        var price = GetPrice(look, isUpgrade);
        var fragments = CountFragmentsToPay(look, isUpgrade);
        var question =
            fragments < 1
                ? API.Text.GetUIString(silverKey, price, name)
                : API.Text.GetUIString(fragmentKey, fragments, price - fragments, name);
        var newBonus = DescribeBonus(look, isUpgrade ? level + 1 : level);
        var oldBonus = isUpgrade ? DescribeBonus(look, level) : "";
        SingleRequest.Ask(
            isUpgrade ? "UI_Holdings_Upgrade" : "UI_Buy",
            question + DescribeBonusChange(oldBonus, newBonus),
            () => (IsOwned(look), GetLevel(look), MaterialInfoService.Count(ItemIds.LookFragment)),
            () => Request(isUpgrade ? Upgrade : BUY_EVENT, look)
        );
    }

    /// <summary>
    /// Returns the lines about another bonus, or an empty text if the bonus stays the same. An upgrade may change only
    /// the picture.
    /// </summary>
    static string DescribeBonusChange(string oldBonus, string newBonus)
    {
        if (newBonus == oldBonus)
            return "";
        var gain = newBonus.Length > 0 ? "\n" + API.Text.GetUIString("UI_Skin_WhileInUse", newBonus) : "";
        var loss = oldBonus.Length > 0 ? "\n" + API.Text.GetUIString("UI_Skin_Instead", oldBonus) : "";
        return gain + loss;
    }

    /// <summary>Lets the service send an order, and disables the buttons until the player's look has changed.</summary>
    void Request(int order, StyleConfInfo look) =>
        SingleRequest.Send(mMainPart, () => OwnedLooks?.GetOuterStyle(look.ID)?.Level, () => Raise(order, look));

    static string DescribeBonus(StyleConfInfo row, int level)
    {
        var buff = GetEntryForLevel(row.Buff.Split(','), level);
        return API.Buff.GetBufferInfo(buff) is { } info ? API.Text.GetBuffString(info.BuffDes) : buff;
    }

    /// <summary>Returns the price of a look or of its next level, in silver.</summary>
    static int GetPrice(StyleConfInfo look, bool isUpgrade) =>
        isUpgrade ? LookRules.UpgradePrice(look.IntPrice, GetLevel(look)) : LookRules.Price(look.IntPrice, look.Level);

    /// <summary>Returns the part of the price that the player pays with fragments instead of silver.</summary>
    static int CountFragmentsToPay(StyleConfInfo look, bool isUpgrade) =>
        Era is { } era
            ? LookRules.FragmentsToPay(
                GetPrice(look, isUpgrade),
                MaterialInfoService.Count(ItemIds.LookFragment),
                look.Epoch,
                (int)era.CurAgeId,
                isUpgrade
            )
            : 0;

    static bool CanPay(StyleConfInfo look, bool isUpgrade) =>
        GetPrice(look, isUpgrade) - CountFragmentsToPay(look, isUpgrade) <= CapitalService.OwnSilver;
}
