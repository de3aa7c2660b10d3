namespace Ordovan.GameLogic.Service;

/// <summary>The kinds of soldiers that each hero can lead.</summary>
public sealed class HeroSoldierDataService : HeroRecordService
{
    readonly RecordsByHero<HeroSoldiersRecord, HeroSoldiersRecordInfo> soldiers = new(static hero => new(hero));

    /// <summary>
    /// The soldiers that heroes were offered, by the hero's UID. They are paid for, but not accepted or refused yet.
    /// </summary>
    readonly Dictionary<string, OfferedSoldiers> offers = [];

    /// <summary>The hero who learns to lead further soldiers. The server's answer doesn't name them.</summary>
    General? pupil;

    /// <summary>Reads the soldiers of the player's heroes.</summary>
    /// <param name="bfilterRequery">Whether to leave out heroes whose soldiers are already known.</param>
    public void QueryAllHeroSoldiersRecordData(bool bfilterRequery)
    {
        foreach (var hero in API.DataService.Running<GeneralInfoService>()?.GetGeneralAll() ?? [])
            if (!bfilterRequery || soldiers.GetRows(hero.objIndex) is not { Count: > 0 })
                soldiers.Query(hero.objIndex);
    }

    public void QueryHeroSoldiersRecordData(int objIndex) => soldiers.Query(objIndex);

    /// <summary>Returns the soldiers that the hero knows, each with its highest level.</summary>
    /// <param name="heroPos">The hero's slot.</param>
    public List<int> GetSoldierTypeByHeropos(int heroPos) =>
        [.. soldiers.GetRows(heroPos)?.Select(static row => row.levelType) ?? []];

    /// <summary>Returns the heroes who can lead these soldiers, or those to which they can be promoted.</summary>
    public List<General> GetGeneralListBySoldierRealType(int soldierRealType) =>
        soldiers.FindHeroes(row => DSoldierEvoSer.OriginOf(row.levelType) == soldierRealType);

    /// <summary>Returns the soldiers on the hero's card, including those that aren't unlocked yet.</summary>
    static int[] GetSoldiersOfCard(General hero) =>
        HeroManager.Instance.GetHeroInfoByHeroId(hero.strID)?.ChangeType ?? [];

    /// <summary>
    /// Returns the heroes who have learned to lead these soldiers. The soldiers aren't on their card. Heroes without a
    /// row in the table are left out, because their card isn't known.
    /// </summary>
    public List<General> GetGeneralListBySoldierLearnedType(int soldierLearnedRealType)
    {
        var heroes = GetGeneralListBySoldierRealType(soldierLearnedRealType);
        heroes.RemoveAll(hero =>
            HeroManager.Instance.GetHeroInfoByHeroId(hero.strID) is not { } card
            || Array.Exists(card.ChangeType, type => SoldierRules.LineOf(type) == soldierLearnedRealType)
        );
        return heroes;
    }

    /// <summary>
    /// Returns the soldiers on the hero's card that aren't unlocked yet. The result is empty while the hero has no
    /// rows: every hero leads some soldiers, so they just haven't arrived yet.
    /// </summary>
    public List<int> GetLockedSoldiers(General hero) =>
        soldiers.GetRows(hero.objIndex) is not { Count: > 0 } knownSoldiers
            ? []
            :
            [
                .. GetSoldiersOfCard(hero)
                    .Where(type =>
                        !knownSoldiers.Exists(row =>
                            DSoldierEvoSer.OriginOf(row.levelType) == SoldierRules.LineOf(type)
                        )
                    ),
            ];

    /// <summary>
    /// Returns whether these soldiers, or those that they were promoted from, are on the hero's card. Otherwise the
    /// hero has learned them in a lesson.
    /// </summary>
    public static bool IsNative(General hero, int type) =>
        GetSoldiersOfCard(hero).Select(DSoldierEvoSer.OriginOf).Contains(DSoldierEvoSer.OriginOf(type));

    public bool CanLearn(General hero) =>
        soldiers.GetRows(hero.objIndex) is { } knownSoldiers
        && SoldierRules.CanLearnAnother(
            hero.nColor,
            hasEvolved: DSerMgr.Ins.GetEvoInfoByNewHeroID(hero.strID) is not null,
            knownSoldiers.Count
        );

    // ---------- manuals, and heroes who teach in place of them

    /// <summary>
    /// Returns the heroes who can train these soldiers of another hero in place of manuals, and then leave the player.
    /// </summary>
    public static List<General> FindTeachers(General pupil, int levelType) =>
        [
            .. (API.DataService.Running<GeneralInfoService>()?.GetOtherGenerals(pupil) ?? []).Where(hero =>
                SoldierRules.CanTeach(
                    hero.nColor,
                    pupil.nColor,
                    isFree: !hero.IsLocked && GeneralInfoService.GetDutyText(hero) is null,
                    GetSoldiersOfCard(hero),
                    levelType
                )
            ),
        ];

    /// <summary>Returns whether a manual is for soldiers on the hero's card.</summary>
    /// <param name="manual">The ID of the manual. It contains the line of its soldiers.</param>
    public static bool CanUseManual(General hero, string manual) =>
        GetSoldiersOfCard(hero)
            .Any(type =>
                Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(type) is { } soldiers
                && manual.Contains(soldiers.SubType.ToString(), StringComparison.Ordinal)
            );

    // ---------- lessons and offers

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        Receive<LearnedSoldiers>(HeroAnswers.SC_SUB_MSG_SOLDIER_STUDY, OnLearned);
        Receive<OfferedSoldiers>(HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE, OnOffer);
    }

    /// <summary>Lets a hero learn to lead further soldiers, which the server chooses.</summary>
    public void Learn(General hero, int soldiers)
    {
        pupil = hero;
        Helper.Net.Send(
            HeroOrders.CS_SUB_MSG_SOLDIER_STUDY,
            new SoldierOrder { Hero = hero.strUID, LevelType = soldiers }
        );
    }

    /// <summary>Tells the player which soldiers the hero has learned to lead.</summary>
    void OnLearned(LearnedSoldiers learned)
    {
        if (pupil is not null)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString(
                    "UI_LearnSoldier07", // "{0} has learned to lead {1}."
                    API.Text.GetNameString(pupil.strID),
                    HeroSoldierInfoPanel.GetName(learned.LevelType)
                ),
                MessageBoxType.OK
            );
    }

    void OnOffer(OfferedSoldiers offer)
    {
        offers[offer.Hero] = offer;
        // If the page of a hero is open, the page asks the player itself.
        if (
            API.UIService.StateDestroied<NewHeroCardInfoPanelSvr>()
            && API.UIService.StateDestroied<HeroCardInfoPanelService>() // This page is not in use.
        )
            CelebrationService.Show(() =>
            {
                if (GeneralInfoService.FindByUID(offer.Hero) is { } hero)
                    ReopenOffer(hero);
            });
    }

    /// <summary>
    /// Asks the player again about soldiers that the hero was offered. Returns false when there is no open offer.
    /// </summary>
    public bool ReopenOffer(General hero)
    {
        if (!offers.TryGetValue(hero.strUID, out var offer))
            return false;
        // The soldiers that the hero would give up may have gained a level since the offer.
        var line = DSoldierEvoSer.OriginOf(offer.OldSoldiers);
        var oldSoldiers = soldiers
            .GetRows(hero.objIndex)
            ?.Find(row => DSoldierEvoSer.OriginOf(row.levelType) == line)
            ?.levelType
            ?? offer.OldSoldiers;
        API.UIService.Open<ConfirmChangeSoldierPanelService>(
            new ConfirmChangeSoldierPanelService.Arguments(
                hero,
                oldSoldiers,
                OldLevel: oldSoldiers % SoldierRules.LevelsPerLine,
                offer.NewSoldiers
            )
        );
        return true;
    }

    public void AnswerOffer(General hero, int levelType)
    {
        offers.Remove(hero.strUID);
        Helper.Net.Send(
            HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE_OK,
            new SoldierOrder { Hero = hero.strUID, LevelType = levelType }
        );
    }

    protected override void Query(int objIndex) => soldiers.Query(objIndex);

    protected override void Clear()
    {
        soldiers.Clear();
        offers.Clear();
    }

    // ---------- not in use

    /// <summary>The kinds of soldiers, by the hero's slot.</summary>
    public Dictionary<int, HeroSoldiersRecord> HeroSoldiersRecordDic => soldiers.All;

    public HeroSoldiersRecord? GetRecord(int objIndex) => soldiers.Find(objIndex);
}
