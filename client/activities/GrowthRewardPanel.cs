namespace Ordovan.GameLogic.UI;

/// <summary>Five cards, each with a hero and a button to the activity that earns this hero.</summary>
[Layout("GrowthRewardPanel")]
public sealed class GrowthRewardPanel : IPanel
{
    /// <summary>Raised when the player opens the rewards for tasks.</summary>
    public const int OnTaskBtnClickEvent = 10001;

    /// <summary>Raised when the player opens the rewards for the number of soldiers in their armies.</summary>
    public const int OnArmyCntBtnClickEvent = 10002;

    /// <summary>Raised when the player opens the rewards of the hero challenge.</summary>
    public const int OnChallengeBtnClickEvent = 10003;

    /// <summary>Raised when the player starts the conversation with the merchant of the exploit shop.</summary>
    public const int OnExploitBtnClickEvent = 10004;

    /// <summary>Raised when the player starts the conversation with the merchant of the arena's shop.</summary>
    public const int OnBattleArenaBtnClickEvent = 10005;

    /// <summary>Raised with the hero's id when the player clicks a card.</summary>
    public const int OntTaskClickEvent = 10007;

    [Child("UI/Task")]
    SceneObject mTask = null!;

    [Child("UI/ArmyCnt")]
    SceneObject mArmyCnt = null!;

    [Child("UI/Challenge")]
    SceneObject mChallenge = null!;

    [Child("UI/Exploit")]
    SceneObject mExploit = null!;

    [Child("UI/BattleArena")]
    SceneObject mBattleArena = null!;

    [Child("Frame/Close")]
    CButton mCloseBtn = null!;

    /// <summary>One card: a hero, and the button to the activity that earns this hero.</summary>
    sealed class Card
    {
        [Child("Bg")]
        CButton mBg = null!;

        [Child("BtnGo")]
        CButton mGo = null!;

        [Child("Mask/Hero")]
        CPhotoImage mHero = null!;

        [Child("SuitName")]
        CText mName = null!;

        string hero = "";

        public Card(GrowthRewardPanel panel, SceneObject root, int eventId)
        {
            Layouts.Bind(this, root);
            mGo.Clicked.Add(() => panel.Raise(eventId));
            mBg.Clicked.Add(() => panel.Raise(OntTaskClickEvent, hero));
        }

        /// <summary>Shows the hero with this ID. If there is no such hero, the card stays as it is.</summary>
        public void Show(string? id)
        {
            if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(id) is not { } row)
                return;
            hero = row.ID;
            mHero.SetTexture(API.UITools.GetHeroPath(row.ID));
            mName.text = API.Text.GetNameString("HeroSuit_" + row.CharacterSuitID);
        }
    }

    Card[] cards = [];

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        cards =
        [
            new(this, mTask, OnTaskBtnClickEvent),
            new(this, mArmyCnt, OnArmyCntBtnClickEvent),
            new(this, mChallenge, OnChallengeBtnClickEvent),
            new(this, mExploit, OnExploitBtnClickEvent),
            new(this, mBattleArena, OnBattleArenaBtnClickEvent),
        ];
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // One hero for each of the cards, in the same order. The game's design fixes three of them. The other two come
        // from the tables of rewards.
        string?[] heroes =
        [
            "Hero4001", // "Edrik"
            // The fallback is "Sana".
            GetHero(Tables.Get<DCapacityRewardSer>()?.GetByID(ArmyCntActivityPanel.HeroStage)?.RewardID) ?? "Hero4002",
            GetHero(
                Tables
                    .Get<DGeneralRewardSer>()
                    ?.GetByRoundLimit(HeroChallengeRewardPanel.StageWithHero)
                    ?.RewardID.ToString()
            ),
            "Hero5012", // "Garran", whom ShopExploit sells
            "Hero5007", // "Ilka", whom ShopArena sells
        ];
        foreach (var (card, hero) in cards.Zip(heroes))
            card.Show(hero);
    }

    static string? GetHero(string? reward) => RewardItems.Of(reward).FirstOrDefault()?.ItemID;
}
