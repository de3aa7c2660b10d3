namespace Ordovan.GameLogic.UI;

/// <summary>A hero's places for talents from books: more of them open as he rises.</summary>
[Layout("HeroTalentTreePanel", "UI/Books")]
public sealed class FreeTalentGroup(SceneObject go) : ISubUI(go)
{
    [Child("Scroll")] LoopVerticalScrollRect mIconScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mIconScroll.SetCellClass<FreeTalentPointCell>();
        mIconScroll.On<FreeTalentPointCellData>(FreeTalentPointCell.ON_CLICK, place => DispatchEvent(new BubbleEvent(FreeTalentPointCell.ON_CLICK, VarStores.Of(place))));
    }

    /// <param name="chosen">The place that the window tells of; less than 0 for none.</param>
    /// <param name="learned">A talent has just come there.</param>
    public void Show(General hero, int chosen, bool learned = false)
    {
        var places = PlacesOf(hero);
        if (learned) places.Find(place => place.pointIndex == chosen)?.showEffect = true;
        mIconScroll.SelectedIndex = places.FindIndex(place => place.pointIndex == chosen);
        mIconScroll.SetObjectsToFill(places);
        mIconScroll.RefillCells();
    }

    public override void OnDestroy()
    {
        mIconScroll?.ClearCells(true);
        base.OnDestroy();
    }

    public static List<FreeTalentPointCellData> PlacesOf(General hero)
    {
        var (places, learned) = (new List<FreeTalentPointCellData>(), API.DataService.Running<HeroTalentDataService>()?.GetFreeTalentData(hero.objIndex) ?? []);
        foreach (var step in API.Serial.GetXmlSerializer<DFreeTalentBookConfigSer>()?.GetData() ?? [])
            while (places.Count < step.MaxTalentCount)
                places.Add(new()
                {
                    pointIndex = places.Count, needHeroLv = step.StartLevel, heroLv = hero.nLevel,
                    dfreeItemInfo = API.Serial.GetXmlSerializer<DFreeTalentItemSer>()?.GetByID(learned.Find(book => book.nodeID == places.Count)?.talentBookID),
                });
        return places;
    }
}

/// <summary>A talent that a hero learned from a book.</summary>
[Layout("HeroTalentTreePanel", "UI/FreeTalentDetail")]
public sealed class FreeDetailSubUI(SceneObject go) : ISubUI(go)
{
    [Child("Icon")] PropItemBase mIcon = null!;
    [Child("Name")] CText mName = null!;
    [Child("Desc")] CText mDesc = null!;
    [Child("btnForget")] CButton mBtnForget = null!;

    FreeTalentPointCellData? mCellData;

    public override void OnStart()
    {
        base.OnStart();
        mBtnForget.Clicked.Add(() => { if (mCellData is not null) DispatchEvent(new BubbleEvent(HeroTalentTreePanel.ON_FORGET_FREE_TREE, VarStores.Of(mCellData))); });
    }

    public void Show(FreeTalentPointCellData data)
    {
        if (data.dfreeItemInfo is not { } talent) return;
        mCellData = data;
        mIcon.Init(static () => { });
        mIcon.SetData(talent.ID, 0);
        mIcon.SetOnlyShowIcon(true);
        mName.text = data.Name;
        mDesc.text = API.Text.GetUIString(talent.Des);
    }

    public override void OnDestroy()
    {
        mIcon?.Destroy();
        base.OnDestroy();
    }
}

/// <summary>All that a hero has learned, tree by tree, and from books.</summary>
[Layout("HeroTalentTreePanel", "UI/Overview")]
public sealed class PropOverViewSubUI(SceneObject go) : ISubUI(go)
{
    [Child("Content")] LoopVerticalScrollRect mContent = null!;

    public override void OnStart()
    {
        base.OnStart();
        mContent.SetCellClass<TalentLearnDetailCell>();
    }

    public void SetData(General hero)
    {
        var points = API.DataService.Running<HeroTalentDataService>()?.GetTalentData(hero.objIndex) ?? [];
        var lines = new List<TalentLearnDetailData>();
        for (var tree = HeroTalentTreePanel.TREE01; tree <= HeroTalentTreePanel.TREE03; tree++) Add("TalentTreeType" + tree, InTree(tree));
        Add("HeroTalentTree013", InTree(HeroTalentTreePanel.TREESPE));
        Add("Hero_FreeTalent", FreeTalentGroup.PlacesOf(hero).Where(static place => place.dfreeItemInfo is not null).Select(static place => place.Name + ": " + API.Text.GetUIString(place.dfreeItemInfo!.Des)));
        if (lines.Count == 0) lines.Add(new(TextLine.Type.Desc, API.Text.GetUIString("HeroTalentTree014")));
        mContent.SetObjectsToFill(lines);
        mContent.RefillCells();

        IEnumerable<string> InTree(int tree) => points.Where(point => point.treeID == tree && point.nodeLv > 0)
            .Select(static point => HeroTalent.NameOf(point.nodeID) + ": " + Now(API.Text.GetUIString($"PointProp{point.nodeID}_{point.nodeLv}_Desc")));

        void Add(string title, IEnumerable<string> effects)
        {
            var all = effects.Select(static effect => new TalentLearnDetailData(TextLine.Type.Desc, effect)).ToList();
            if (all.Count > 0) lines.AddRange([new(TextLine.Type.Title, API.Text.GetUIString(title)), .. all]);
        }
    }

    public override void OnDestroy()
    {
        mContent?.ClearCells(true);
        base.OnDestroy();
    }

    /// <summary>What the next level would bring stands in brackets.</summary>
    static string Now(string effect) => effect.IndexOf('(') is > 0 and var at ? effect[..at].TrimEnd() : effect;
}
