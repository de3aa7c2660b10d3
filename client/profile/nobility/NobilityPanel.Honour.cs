/*
 * Fills and runs the window that offers the next honour on top of the list of ranks. The panel
 * opens it with the rank of the same number and the player's current honour, and Open writes the
 * conditions, gifts and button from these. A click on the button raises ON_SEND_NOBILITY_MSG,
 * which the panel forwards. The checks and number formats are shared with the panel's other parts.
 */
namespace Ordovan.GameLogic.UI;

// The offer of an honour.
public sealed partial class NobilityPanel
{
    /// <summary>
    /// The offer of an honour, which brings a title and gifts, but not the higher limits of the rank.
    /// </summary>
    public sealed class HonourNobilityUpgradeUI(SceneObject go) : ISubUI(go)
    {
        [Child("Layout/Condition")]
        CText mHeading = null!;

        [Child("Layout/Condition/AtkCityScore")]
        CText mAtkCity = null!;

        [Child("Layout/Condition/AtkCityScore/txtNum")]
        CText mAtkCityNum = null!;

        [Child("Layout/Condition/Exploit")]
        CText mExploit = null!;

        [Child("Layout/Condition/Exploit/txtNum")]
        CText mExploitNum = null!;

        [Child("Layout/Award/Resource/txtNum")]
        CText mCropAndWood = null!;

        [Child("Layout/Award/Food/txtNum")]
        CText mMetalAndStone = null!;

        [Child("BtnUp")]
        CButton mUp = null!;

        [Child("BtnUp/Text")]
        CText mUpText = null!;

        [Child("Shade")]
        CButton mShade = null!;

        /// <summary>
        /// Set by Open and kept for the button's handler, which does nothing while this is null.
        /// </summary>
        NobilityConfInfo? mNobility;

        public override void OnStart()
        {
            base.OnStart();
            mShade.Clicked.Add(Close);
            mUp.Clicked.Add(() =>
            {
                if (mNobility is not { } rank)
                    return;
                // The local rank fixes the number to send at the moment of the click, even if Open
                // sets another offer afterwards.
                SingleRequest.Send(
                    mUp.Owner,
                    static () => API.Role.HonourNobility,
                    () => Raise(ON_SEND_NOBILITY_MSG, NobilityOrders.CS_NOBILITY_MSG_HONOUR_PROMOTE, rank.NobilityID)
                );
            });
        }

        /// <summary>The honour to offer.</summary>
        /// <param name="Offered">The rank with the same number as the offered honour.</param>
        /// <param name="Current">The number of the player's honour.</param>
        public sealed record Arguments(NobilityConfInfo Offered, int Current);

        /// <summary>
        /// Without arguments it returns before the base call, so nothing is opened or changed.
        /// </summary>
        public override void Open(VarStore? store)
        {
            if (store?.Get<Arguments>() is not { Offered: var rank } arguments)
                return;
            base.Open(store);
            mNobility = rank;
            // The numbers are equal when the player has the highest honour, because the panel then
            // offers that one again. The button is disabled in that case.
            var hasRank = arguments.Current == rank.NobilityID;
            mUp.Interactable = !hasRank;
            // "Yours already" / "Rise"
            mUpText.text = API.Text.GetUIString(hasRank ? "UIPeeragePanel024" : "UIPeeragePanel023");
            // "Rise to {0}"
            mHeading.text = API.Text.GetUIString("UIPeeragePanel007", API.Text.GetUIString(rank.Name));
            // Only the two scores are shown, since an honour doesn't depend on the cities or the
            // alliance.
            var met = CheckNeeds(rank);
            mAtkCity.text = FormatCondition(met.WallDamage, API.Text.GetUIString("CurAtkCityValue"));
            mExploit.text = FormatCondition(met.Exploit, API.Text.GetUIString("UIPeeragePanel011_fit"));
            mAtkCityNum.text = FormatAmount(rank.AtkCityValue);
            mExploitNum.text = FormatAmount(rank.ExploitMaxLimit);
            var gifts = ListBonuses(rank.HonourNobilityBuff);
            if (gifts.Count == 0)
                return;
            mCropAndWood.text = Sum(ResType.RESOURCE_TYPE_CROP) + "|" + Sum(ResType.RESOURCE_TYPE_WOOD);
            mMetalAndStone.text = Sum(ResType.RESOURCE_TYPE_METAL) + "|" + Sum(ResType.RESOURCE_TYPE_STONE);

            // Adds up the gifts whose name is the resource prefix followed by the resource's
            // number, which gives 0 if there are none. The fraction is cut off after the addition:
            // 1000.5 and 1000.5 give 2001, not 2000.
            string Sum(ResType resource) =>
                FormatAmount(
                    (long)
                        gifts
                            .Where(gift => gift.PropName == BonusNames.Resource + (int)resource)
                            .Sum(static gift => gift.PropVaule)
                );
        }
    }
}
