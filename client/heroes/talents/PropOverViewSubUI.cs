/*
 * Builds one flat list of title and text lines about a hero's talents and hands it to a scroll
 * list. SetData collects the sections in display order: the numbered trees, the inborn tree, then
 * the book slots. Its local functions turn a source into texts and append them to the list they
 * share. OnStart sets the cell class that the later fill relies on.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>An overview of a hero's talents: those from each tree, the inborn ones, and those from books.</summary>
[Layout("HeroTalentTreePanel", "UI/Overview")]
public sealed class PropOverViewSubUI(SceneObject go) : ISubUI(go)
{
    [Child("Content")]
    LoopVerticalScrollRect mContent = null!;

    public override void OnStart()
    {
        base.OnStart();
        mContent.SetCellClass<TalentLearnDetailCell>();
    }

    public void SetData(General hero)
    {
        // Without the service or its data this is empty, so the tree sections vanish, but book
        // talents can still appear because they come from the hero's slots.
        var points = API.DataService.Running<HeroTalentDataService>()?.GetTalentData(hero.objIndex) ?? [];
        var lines = new List<TalentLearnDetailData>();
        for (var tree = HeroTalentTreePanel.TREE01; tree <= HeroTalentTreePanel.TREE03; tree++)
            AddSection("TalentTreeType" + tree, ListTalents(tree));
        AddSection("HeroTalentTree013", ListTalents(HeroTalentTreePanel.TREESPE)); // "Born with"
        AddSection(
            "Hero_FreeTalent",
            FreeTalentGroup
                .GetSlots(hero)
                .Where(static slot => slot.dfreeItemInfo is not null)
                .Select(static slot => Wording.Labelled(slot.Name, API.Text.GetUIString(slot.dfreeItemInfo!.Des)))
        );
        if (lines.Count == 0)
            lines.Add(new(TextLine.Type.Desc, API.Text.GetUIString("HeroTalentTree014"))); // "Nothing learned yet."
        mContent.Fill(lines);

        // Cut off the brackets, which contain the effect of the next level.
        IEnumerable<string> ListTalents(int tree) =>
            points
                .Where(point => point.treeID == tree && point.nodeLv > 0)
                .Select(static point =>
                    Wording.Labelled(
                        HeroTalent.GetName(point.nodeID),
                        Wording.BeforeBrackets(API.Text.GetUIString($"PointProp{point.nodeID}_{point.nodeLv}_Desc"))
                    )
                );

        // Adds nothing when there are no effects, so a tree without learned talents leaves no bare
        // title.
        void AddSection(string title, IEnumerable<string> effects)
        {
            // The query is lazy; making a list here keeps the count and the spread below from
            // running the lookups twice.
            var effectLines = effects
                .Select(static effect => new TalentLearnDetailData(TextLine.Type.Desc, effect))
                .ToList();
            if (effectLines.Count > 0)
                lines.AddRange([new(TextLine.Type.Title, API.Text.GetUIString(title)), .. effectLines]);
        }
    }
}
