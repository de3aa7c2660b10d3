namespace Ordovan.GameLogic.UI;

/// <summary>
/// A tree of talents. The layout defines their positions, the configuration their contents. The line between two
/// talents lights up once the condition is met.
/// </summary>
[Layout("HeroTalentTreePanel", "UI/Tree")]
public sealed class TalentTreeGroup(SceneObject go) : ISubUI(go)
{
    readonly List<TalentPointCell> points = [];

    public override void OnStart()
    {
        base.OnStart();
        points.AddRange(CellsIn(this));
    }

    /// <summary>
    /// Returns the cells for the talents in a layout. A tap on one raises an event of the part that contains them.
    /// </summary>
    public static IEnumerable<TalentPointCell> CellsIn(ISubUI part)
    {
        for (var number = 1; part.GetChild("TalentP" + number) is { } place; number++)
        {
            var cell = place.Add<TalentPointCell>();
            cell.Init();
            cell.Clicked = talent => part.Raise(TalentPointCell.ON_CLICK, talent.Tree, talent.Point);
            yield return cell;
        }
    }

    public void Show(General hero, int tree, int chosen)
    {
        var names = Tables.Get<TalentPointSerializer>();
        var shown = points.ConvertAll(cell =>
            names?.GetTalentPointInfo(tree, cell.Owner.Name) is { } place
                ? HeroTalent.Of(hero, tree, place.PointID)
                : null
        );
        for (var at = 0; at < points.Count; at++)
        {
            points[at].SetData(shown[at]);
            points[at].Chosen = shown[at]?.Point == chosen;
            for (var from = 0; from < at; from++)
                GetChild($"PrefixLine{from + 1}_{at + 1}")
                    ?.SetActive(shown[at]?.Needs.Exists(need => need.Met && need.Point == shown[from]?.Point) == true);
        }
    }

    public static void PlayLearnEffect(List<TalentPointCell> points, int learned) =>
        points.Find(cell => cell.GetData() is HeroTalent talent && talent.Point == learned)?.PlayLearnEffect();

    public void PlayLearnEffect(int learned) => PlayLearnEffect(points, learned);

    /// <summary>Returns the talent that is selected first.</summary>
    public static int FirstOf(int tree) =>
        Tables.Get<TalentPointSerializer>()?.GetTalentPointInfo(tree, "TalentP1")?.PointID ?? 0;
}

/// <summary>A talent in a tree, with the hero's level in it, and whether the hero can learn it.</summary>
[Layout("HeroTalentTreePanel", "UI/Tree/TalentP1")]
public sealed class TalentPointCell : ScrollCellBase
{
    /// <summary>
    /// Raised when a talent is clicked. Values: the number of its tree and its number within the tree.
    /// </summary>
    public const int ON_CLICK = 2001;

    [Child("Frame")]
    CImage mFrame = null!;

    [Child("Icon")]
    CImage mIcon = null!;

    [Child("Icon")]
    CButton mBtnIcon = null!;

    [Child("Chosen")]
    SceneObject mChosenImage = null!;

    [Child("Points")]
    CText mPoints = null!;

    [Child("Effect")]
    EffectWatcher mEffect = null!;

    public Action<HeroTalent>? Clicked { get; set; }
    public bool Chosen
    {
        set => mChosenImage.SetActive(value);
    }

    /// <summary>Plays the effect for a talent that the hero has just learned.</summary>
    public void PlayLearnEffect()
    {
        mEffect.Owner.SetActive(true);
        mEffect.ResetEffect();
    }

    public override void Init()
    {
        base.Init();
        mBtnIcon.Clicked.Add(() =>
        {
            if (m_data is HeroTalent talent)
                Clicked?.Invoke(talent);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        Owner.SetActive(value is HeroTalent);
        if (value is not HeroTalent talent)
            return;
        mIcon.ChangeSprite(talent.Step.PointIcon);
        mIcon.SetGray(talent.Level == 0);
        mFrame.SetGray(!talent.IsOpen);
        mPoints.text = talent.Points;
    }
}
