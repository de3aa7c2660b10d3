namespace Ordovan.GameLogic.UI;

/// <summary>What windows show about the armies and players in the arena's answers.</summary>
static class ArenaArmies
{
    /// <summary>Returns the name of an opponent or of a player in the ranking, translated for an NPC.</summary>
    public static string GetName(ArenaOpponentKind kind, string name) =>
        kind == ArenaOpponentKind.Npc ? API.Text.GetUIString(name) : name;

    public static int CountSoldiers(this ArenaArmy army) => army.Soldiers.Sum(static count => Math.Max(0, count));

    /// <summary>
    /// Returns how many soldiers the army has when all of its heroes have as many as the grade allows.
    /// </summary>
    public static int CountMaxSoldiers(this ArenaArmy army) =>
        army.Soldiers.Count(static count => count >= 0) * (ArenaGrade.Of(API.Role.ArenaGrade)?.HeroTroops ?? 0);

    /// <summary>Returns how many soldiers the army is missing.</summary>
    public static int CountMissing(this ArenaArmy army) => Math.Max(0, army.CountMaxSoldiers() - army.CountSoldiers());

    /// <summary>Returns the army's leading hero for display, or null if the card is unknown.</summary>
    public static General? CreateLeader(this ArenaOpponent army) =>
        CreateLeader(army.Card, army.Level, army.Color, army.Stars);

    /// <summary>Returns the army's leading hero for display, or null if the card is unknown.</summary>
    public static General? CreateLeader(this ArenaArmy army) =>
        CreateLeader(army.Hero, army.Level, army.Color, army.Stars);

    static General? CreateLeader(string card, int level, int color, int stars)
    {
        if (API.DataService.Running<GeneralInfoService>()?.GetCard(card) is not { } hero)
            return null;
        hero.nLevel = level;
        hero.nColor = color;
        hero.nStage = stars;
        return hero;
    }
}

/// <summary>A card that costs arena points and gives an army new soldiers.</summary>
[Layout("ArenaEnemyArmyItemCell", "SpecialCard")]
public sealed class SpecialCard
{
    readonly SceneObject root;

    [Child("imgCard")]
    CRawImage mImgCard = null!;

    [Child("txtCardDes")]
    CText mCardDesTxt = null!;

    [Child("txtCost")]
    CText mCostTxt = null!;

    public SpecialCard(SceneObject root) => Layouts.Bind(this, this.root = root);

    /// <summary>Shows the card, or hides it if it is null.</summary>
    /// <param name="receivingArmy">The army that would receive the soldiers. The card then shows how many of them the
    /// army has room for. Null if no army is chosen.</param>
    public void Show(ArenaOpponent? card, ArenaArmy? receivingArmy = null)
    {
        root.SetActive(card is not null);
        if (card is null)
            return;
        API.UITools.SetRawImage(
            mImgCard,
            ResourceDefine.ItemIcon,
            DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(card.Card)?.Photo ?? ""
        );
        var price = API.Text.GetUIString("UI_BattleArena_24", card.PointsOrPrice); // "{0} arena points"
        mCostTxt.text =
            API.Role.ArenaScorePoint < card.PointsOrPrice ? API.Text.GetUIString("StaticsFontColorRed2", price) : price;
        mCardDesTxt.text = receivingArmy is null
            ? API.Text.GetUIString("UI_BattleArena_23", card.RankOrSoldiers) // "{0} soldiers"
            : API.Text.GetUIString(
                "UI_BattleArena_Joining",
                Math.Min(receivingArmy.CountMissing(), card.RankOrSoldiers),
                card.RankOrSoldiers
            );
    }
}

/// <summary>One side of the next fight: the player's army or the opponent. Empty until the player has chosen.</summary>
[Layout("BattleArenaStartPanel", "AemySelect/EnemyArmy")]
public sealed class BattleAreaSelectItem
{
    [Child("BaseHero")]
    SceneObject mHeroPlace = null!;

    [Child("Empty")]
    SceneObject mEmpty = null!;

    [Child("PlayerName")]
    CText mPlayerName = null!;

    [Child("SpecialCard")]
    SceneObject mCard = null!;

    readonly SpecialCard card;
    HeroItem? hero;

    public BattleAreaSelectItem(SceneObject root)
    {
        Layouts.Bind(this, root);
        card = new(mCard);
    }

    /// <param name="soldierCard">The card that the player has chosen in place of an opponent, or null.</param>
    /// <param name="receivingArmy">The army that would receive the card's soldiers.</param>
    public void Show(General? leader, string name, ArenaOpponent? soldierCard = null, ArenaArmy? receivingArmy = null)
    {
        card.Show(soldierCard, receivingArmy);
        mPlayerName.text = name;
        mEmpty.SetActive(leader is null && soldierCard is null);
        mHeroPlace.SetActive(leader is not null);
        if (leader is null)
            return;
        hero ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        hero?.Init();
        hero?.SetData(leader, showPhotoByGained: false);
    }

    public void Destroy() => API.CommonUI.PushHeroItem(hero);
}

/// <summary>A row with an opponent, or the card that refills an army.</summary>
[Layout("ArenaEnemyArmyItemCell")]
public sealed class ArenaEnemyArmyItemCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks the opponent or the card, with its <see cref="ArenaOpponent"/>.</summary>
    public const int ARMYCLICKEVENT = 2002;

    [Child(".")]
    CButton mButton = null!;

    [Child("BaseHero")]
    SceneObject mBaseHeroObj = null!;

    [Child("EnemyInfo")]
    SceneObject mEnermyInfoObj = null!;

    [Child("EnemyInfo/txtName")]
    CText mPlayerName = null!;

    [Child("EnemyInfo/txtRank")]
    CText mRank = null!;

    [Child("EnemyInfo/txtScore")]
    CText mScore = null!;

    [Child("SpecialCard")]
    SceneObject mSpecialCardObj = null!;

    [Child("SelectedState")]
    SceneObject mSelectedState = null!;

    SpecialCard card = null!;
    HeroItem? hero;

    public override void Init()
    {
        base.Init();
        card = new(mSpecialCardObj);
        mButton.Clicked.Add(OnArmyClickHandler);
    }

    void OnArmyClickHandler() => Raise(ARMYCLICKEVENT, m_data);

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArenaOpponent opponent)
            return;
        var leader = opponent.IsSoldierCard ? null : opponent.CreateLeader();
        mSelectedState.SetActive(Selected);
        card.Show(opponent.IsSoldierCard ? opponent : null);
        mBaseHeroObj.SetActive(leader is not null);
        mEnermyInfoObj.SetActive(!opponent.IsSoldierCard);
        mPlayerName.text = ArenaArmies.GetName(opponent.Kind, opponent.Name);
        mRank.text = API.Text.GetUIString("UI_BattleArena_20", opponent.RankOrSoldiers); // "Rank {0}"
        mScore.text = API.Text.GetUIString("UI_BattleArena_48", opponent.PointsOrPrice); // "+{0} points"
        if (leader is null)
            return;
        hero ??= API.CommonUI.PopHeroItem(mBaseHeroObj.Transform);
        hero?.Init(OnArmyClickHandler);
        hero?.SetData(leader, showPhotoByGained: false);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(hero);
        hero = null;
        base.Destroy();
    }
}

/// <summary>A row with one of the player's armies in the arena and its remaining soldiers.</summary>
[Layout("ArenaSelfArmyItemCell")]
public sealed class ArenaSelfArmyItemCell : ScrollCellBase
{
    /// <summary>Raised when the player clicks one of their own armies, with its <see cref="ArenaArmy"/>.</summary>
    public const int ARMYCLICKEVENT = 2001;

    [Child(".")]
    CButton mButton = null!;

    [Child("BaseHero")]
    SceneObject mHeroPlace = null!;

    [Child("SelectedState")]
    SceneObject mSelectedState = null!;

    [Child("SelfInfo/txtName")]
    CText mFormation = null!;

    [Child("SelfInfo/txtScore")]
    CText mTxtScore = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mSliderText = null!;

    static readonly Color exhausted = new(0.5f, 0.5f, 0.5f);
    static readonly Color ready = Colors.White;

    HeroItem? hero;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(OnArmyClickHandler);
    }

    void OnArmyClickHandler() => Raise(ARMYCLICKEVENT, m_data);

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ArenaArmy army)
            return;
        mSelectedState.SetActive(Selected);
        mFormation.text = API.Text.GetUIString("FormationName" + army.Formation);
        mTxtScore.text = API.Text.GetUIString("UI_BattleArena_Worth", army.Points);
        PhyPowerItem.Fill(mSliderTroops, mSliderText, army.CountSoldiers(), army.CountMaxSoldiers());
        var leader = army.CreateLeader();
        mHeroPlace.SetActive(leader is not null);
        if (leader is null)
            return;
        hero ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        hero?.Init(OnArmyClickHandler);
        hero?.SetData(leader, showPhotoByGained: false);
        hero?.SetTextGeneralState(army.HasSoldiers ? "" : API.Text.GetUIString("UI_BattleArena_Worn"));
        hero?.SetHeroIconColor(army.HasSoldiers ? ready : exhausted);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(hero);
        hero = null;
        base.Destroy();
    }
}
