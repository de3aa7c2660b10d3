namespace Ordovan.GameLogic.UI;

/// <summary>
/// A tree of talents. The layout defines their positions, the configuration their contents. The line between two
/// talents lights up once the condition is met.
/// </summary>
[Layout("HeroTalentTreePanel", "UI/Tree")]
public sealed class TalentTreeGroup(SceneObject go) : ISubUI(go)
{
    readonly List<TalentPointCell> cells = [];

    public override void OnStart()
    {
        base.OnStart();
        cells.AddRange(CreateCells(this));
    }

    /// <summary>
    /// Returns the cells for the talents in a layout. A tap on one raises an event of the part that contains them.
    /// </summary>
    public static IEnumerable<TalentPointCell> CreateCells(ISubUI parent)
    {
        for (var number = 1; parent.GetChild("TalentP" + number) is { } cellObject; number++)
        {
            var cell = cellObject.Add<TalentPointCell>();
            cell.Init();
            cell.Clicked = talent => parent.Raise(TalentPointCell.ON_CLICK, talent.Tree, talent.Id);
            yield return cell;
        }
    }

    public void Show(General hero, int tree, int selectedPoint)
    {
        var pointTable = Tables.Get<TalentPointSerializer>();
        var talents = cells.ConvertAll(cell =>
            pointTable?.GetTalentPointInfo(tree, cell.Owner.Name) is { } pointRow
                ? HeroTalent.Of(hero, tree, pointRow.PointID)
                : null
        );
        for (var index = 0; index < cells.Count; index++)
        {
            var talent = talents[index];
            cells[index].SetData(talent);
            cells[index].Chosen = talent?.Id == selectedPoint;
            for (var neededIndex = 0; neededIndex < index; neededIndex++)
            {
                var neededTalent = talents[neededIndex]?.Id;
                var isMet = talent?.Needs.Exists(need => need.Met && need.Talent == neededTalent) == true;
                GetChild($"PrefixLine{neededIndex + 1}_{index + 1}")?.SetActive(isMet);
            }
        }
    }

    public static void PlayLearnEffect(List<TalentPointCell> cells, int learned) =>
        cells.Find(cell => cell.GetData() is HeroTalent talent && talent.Id == learned)?.PlayLearnEffect();

    public void PlayLearnEffect(int learned) => PlayLearnEffect(cells, learned);

    /// <summary>Returns the talent that is selected first.</summary>
    public static int GetFirstPoint(int tree) =>
        Tables.Get<TalentPointSerializer>()?.GetTalentPointInfo(tree, "TalentP1")?.PointID ?? 0;
}
