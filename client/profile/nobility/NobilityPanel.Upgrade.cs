using System.Globalization;

namespace Ordovan.GameLogic.UI;

// The part with the conditions and rewards of a rank, and what it shares with the offer of an honour.
public sealed partial class NobilityPanel
{
    /// <summary>Returns the label of a condition in green if it is met, otherwise in red.</summary>
    static string FormatCondition(bool met, string label) =>
        API.Text.GetUIString(met ? "StaticsFontColorGreen" : "StaticsFontColorRed2", label);

    static List<PropInfo> ListBonuses(int pack) =>
        Tables.Get<CityPropPackSerializer>()?.GetPackInfo(pack)?.PropList ?? [];

    /// <summary>The conditions and rewards of a rank, with the button to be promoted.</summary>
    public sealed class NobilityUpgradeUI(SceneObject go) : ISubUI(go)
    {
        [Child("Title")]
        CText mTitle = null!;

        [Child("Layout/Condition/AtkCityScore")]
        CText mAtkCity = null!;

        [Child("Layout/Condition/AtkCityScore/txtNum")]
        CText mAtkCityNum = null!;

        [Child("Layout/Condition/Exploit")]
        CText mExploit = null!;

        [Child("Layout/Condition/Exploit/txtNum")]
        CText mExploitNum = null!;

        [Child("Layout/Condition/CityCount")]
        CText mCityCount = null!;

        [Child("Layout/Condition/CityCount/txtNum")]
        CText mCityCountNum = null!;

        [Child("Layout/Condition/Guild")]
        CText mGuild = null!;

        [Child("Layout/Condition/Guild/txtNum")]
        CText mGuildNum = null!;

        [Child("Layout/Award/SubCityMax")]
        CText mSubCity = null!;

        [Child("Layout/Award/SubCityMax/txtNum")]
        CText mSubCityNum = null!;

        // The layout's names for the limits of outposts and fields are interchanged.
        [Child("Layout/Award/GridMax")]
        CText mExtraCity = null!;

        [Child("Layout/Award/GridMax/txtNum")]
        CText mExtraCityNum = null!;

        [Child("Layout/Award/ExtraCityMax")]
        CText mGrid = null!;

        [Child("Layout/Award/ExtraCityMax/txtNum")]
        CText mGridNum = null!;

        [Child("BtnUp")]
        LateButton mUp = null!;

        [Child("BtnUp/Text")]
        CText mUpText = null!;

        NobilityConfInfo? mNobility;

        public override void OnStart()
        {
            base.OnStart();
            mUp.Clicked.Add(() =>
            {
                if (mNobility is not { } rank)
                    return;
                SingleRequest.Send(
                    mUp.Owner,
                    static () => API.Role.Nobility,
                    () => Raise(ON_SEND_NOBILITY_MSG, NobilityOrders.CS_NOBILITY_MSG_PROMOTE, rank.NobilityID)
                );
            });
        }

        public void SetData(NobilityConfInfo nobilityInfo, int currentId)
        {
            // LateButton ignores a second click when the shown rank has changed, so a double-click can't promote the
            // player twice.
            mUp.Meaning = nobilityInfo.NobilityID;
            mNobility = nobilityInfo;
            var hasRank = currentId >= nobilityInfo.NobilityID;
            var name = API.Text.GetUIString(nobilityInfo.Name);
            mTitle.text = hasRank ? name : API.Text.GetUIString("UIPeeragePanel007", name); // "Rise to {0}"
            // "Yours already" / "Rise"
            mUpText.text = API.Text.GetUIString(hasRank ? "UIPeeragePanel024" : "UIPeeragePanel023");
            mUp.Interactable = !hasRank;
            // Show only the limits that change.
            foreach (var line in new CText[] { mSubCity, mExtraCity, mGrid })
                line.Owner.SetActive(false);
            foreach (var (limit, sum) in SumBonuses(nobilityInfo, currentId))
            {
                (CText Label, CText Number)? line = limit switch
                {
                    RolePropertyManager.PARTCITYMAXCOUNTS => (mSubCity, mSubCityNum),
                    RolePropertyManager.EXTRACITYMAXCOUNTS => (mExtraCity, mExtraCityNum),
                    RolePropertyManager.GRIDMAXAMOUNT => (mGrid, mGridNum),
                    _ => null,
                };
                if (line is not var (label, number) || sum == 0)
                    continue;
                label.Owner.SetActive(true);
                // The text ends with a colon, because another window writes the number directly behind it.
                label.text = API.Text.GetUIString(limit).TrimEnd(' ', '\u00a0', ':', '：');
                // Show a plus sign, because the value is added to the player's current limit.
                number.text = sum.ToString("+0;-0;0", CultureInfo.InvariantCulture);
            }
            ShowConditions(nobilityInfo);
        }

        /// <summary>
        /// Returns the bonuses that the player gains by the promotion to a rank. This includes the ranks between,
        /// because the player can be promoted by several ranks in one step.
        /// </summary>
        static IEnumerable<(string Name, float Sum)> SumBonuses(NobilityConfInfo rank, int currentId)
        {
            var first = Math.Min(currentId + 1, rank.NobilityID);
            return Enumerable
                .Range(first, rank.NobilityID - first + 1)
                .Select(static id => Tables.Get<NobilityConfSerializer>()?.GetNobilityInfoById(id))
                .OfType<NobilityConfInfo>()
                .SelectMany(static step => ListBonuses(step.NobilityBuff))
                .GroupBy(static bonus => bonus.PropName)
                .Select(static bonuses => (bonuses.Key, bonuses.Sum(static bonus => bonus.PropVaule)));
        }

        void ShowConditions(NobilityConfInfo rank)
        {
            if (API.DataService.Running<CityInfoService>() is not { } service)
                return;
            var role = API.Role;
            var cities = service.CountCitiesForRank(rank);
            var met = CheckNeeds(rank);
            mAtkCity.text = FormatCondition(met.WallDamage, API.Text.GetUIString("CurAtkCityValue"));
            mAtkCityNum.text = FormatAmount(role.HistoryAtkCityValue) + "/" + FormatAmount(rank.AtkCityValue);
            // "Merit earned"
            mExploit.text = FormatCondition(met.Exploit, API.Text.GetUIString("UIPeeragePanel011"));
            mExploitNum.text = FormatAmount(role.ExploitTotal) + "/" + FormatAmount(rank.ExploitMaxLimit);
            var cityLabel =
                rank.CityLevelLimit != 0
                    ? API.Text.GetUIString("UIPeeragePanel031", rank.CityLevelLimit) // "Castles or outposts of level…"
                    : API.Text.GetUIString("UIPeeragePanel012"); // "Cities"
            mCityCount.text = FormatCondition(met.Cities, cityLabel);
            mCityCountNum.text = FormatAmount(cities) + "/" + FormatAmount(rank.CityAmountLimit);
            // "Alliance rank"
            mGuild.text = FormatCondition(met.AllianceRank, API.Text.GetUIString("UIPeeragePanel1030"));
            mGuild.Owner.SetActive(rank.GuildState > 0);
            var currentState = role.GuildState < 1 ? NoRankText : AllianceTexts.GetRankName(role.GuildState);
            mGuildNum.text = rank.GuildState < 1 ? "" : currentState + "/" + AllianceTexts.GetRankName(rank.GuildState);
            // The button looks disabled if the player misses a condition. They can still click it, but the server
            // then refuses the rank.
            mUp.LooksDisabled = !CanHold(rank);
        }
    }
}
