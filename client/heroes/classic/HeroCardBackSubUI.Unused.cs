namespace Ordovan.GameLogic.UI;

/// <summary>
/// Not in use, like <see cref="HeroCardInfoPanel"/>: the back of a hero's card, with the hero's story and the bonds
/// with other heroes that make them stronger.
/// </summary>
[Layout("HeroCardInfoPanel", "card/Back/Scroll/Viewport/Content")]
public sealed class HeroCardBackSubUI(SceneObject go) : ISubUI(go)
{
    const string BondNamePrefix = "BondID";
    const float fTextCellY = 17.5f;
    const float Gap = 24;
    const float NamesBelowTitle = 32;
    const float GainsBelowNames = 50;
    const float AfterGains = 50;

    static readonly Color HERO_INACTIVE_COLOR = new(0.5f, 0.5f, 0.5f);
    static readonly Color HERO_ACTIVE_COLOR = Colors.White;

    [Child("Legend/Text")]
    CText mText = null!;

    [Child("HandBook")]
    CanvasRect mHandBookObject = null!;

    [Child("HandBook/HandBook")]
    Transform mBondParent = null!;

    [Child("HandBook/HandBook/Bond")]
    SceneObject mBondGroupObject = null!;

    readonly List<SceneObject> groups = [];

    /// <summary>Shows the story and the bonds of a hero.</summary>
    public void Show(General? hero)
    {
        Open(null);
        foreach (var group in groups)
            Helper.Asset.Destroy(group);
        groups.Clear();
        if (hero is null)
            return;
        var storyHeight = CreateLegentDest(hero.strID) + Gap;
        mHandBookObject.AnchoredPosition = mHandBookObject.AnchoredPosition with { Y = -storyHeight };
        var bondsHeight = 0f;
        foreach (var bond in HeroBondDataService.GetBonds(hero.strID))
        {
            var level = Math.Max(
                1,
                API.DataService.Running<HeroBondDataService>()?.GetBondRecord(hero.strID)?.GetDataByBondID(bond)?.BondLv
                    ?? 0
            );
            if (HeroManager.Instance.GetHeroBondConfig(bond, level) is not { } row)
                continue;
            if (CreateBondGroupObject(mBondGroupObject, mBondParent, -bondsHeight) is not { } group)
                continue;
            groups.Add(group);
            bondsHeight += CreateBondGroup(
                group,
                [.. row.HeroInfo.Select(static member => member.ItemName ?? "")],
                row.PackID,
                bond
            );
        }
        var content = (CanvasRect)gameObject!.Transform;
        content.SizeDelta = content.SizeDelta with { Y = storyHeight + bondsHeight };
    }

    /// <summary>Shows the hero's story and returns its height.</summary>
    float CreateLegentDest(string hero)
    {
        mText.text = API.Text.GetUIString(hero + "_Desc");
        return mText.PreferredHeight;
    }

    static SceneObject? CreateBondGroupObject(SceneObject template, Transform parent, float y)
    {
        if (Helper.Asset.Instantiate(template, parent) is not { } group)
            return null;
        if (group.Transform is CanvasRect box)
            box.AnchoredPosition = box.AnchoredPosition with { Y = y };
        group.SetActive(true);
        return group;
    }

    /// <summary>Fills the part for one bond and returns its height.</summary>
    static float CreateBondGroup(SceneObject group, List<string> heroes, int propPack, int bond)
    {
        var names = group.Transform.Find("Hero/Names")!;
        var gains = (CanvasRect)group.Transform.Find("Prop")!;
        var height = CreateHeroToCollect(names, heroes, out var isComplete) + NamesBelowTitle + GainsBelowNames;
        group.Transform.Find("Hero")!.Owner.Get<CText>()!.text = API.Text.GetUIString(
            isComplete ? "HeroCardInfoPanel_Collected" : "HeroCardInfoPanel_ToCollect",
            API.Text.GetUIString($"{BondNamePrefix}{bond}_Name")
        );
        if (Tables.Get<HeroPropPackSerializer>()?.GetPackInfo(propPack) is not { } pack)
            return height;
        gains.AnchoredPosition = gains.AnchoredPosition with { Y = -height };
        return height + CreatePropPacks(gains.Find("Names")!, pack.PropList, isComplete);
    }

    /// <summary>
    /// Lists the heroes of a bond and returns the height. Heroes that the player has, even in a later form, are
    /// highlighted.
    /// </summary>
    static float CreateHeroToCollect(Transform parent, List<string> heroes, out bool isComplete)
    {
        isComplete = true;
        foreach (var id in heroes)
        {
            var isOwned = API.DataService.Running<GeneralInfoService>()?.FindOwned(id) is not null;
            isComplete &= isOwned;
            CreatDescText(parent, API.Text.GetNameString(id), isOwned ? HERO_ACTIVE_COLOR : HERO_INACTIVE_COLOR);
        }
        return GetLinesHeight(heroes.Count);
    }

    /// <summary>Adds a line for each bonus, and returns the height of all lines with the gap below.</summary>
    /// <param name="active">Whether the player has all heroes of the bond, which changes the colour.</param>
    static float CreatePropPacks(Transform parent, List<PropInfo> gains, bool active)
    {
        foreach (var gain in gains)
            CreatDescText(
                parent,
                API.Text.GetUIString(
                    "HeroCardInfoPanel_PropAdd",
                    API.Text.GetUIString(HeroManager.GetValueNameKey(gain.PropName)),
                    gain.PropVaule
                ),
                active ? HERO_ACTIVE_COLOR : HERO_INACTIVE_COLOR
            );
        return GetLinesHeight(gains.Count) + AfterGains;
    }

    /// <summary>
    /// Returns the height of a number of lines. They are in two columns, with an empty line between the rows.
    /// </summary>
    static float GetLinesHeight(int lines) => fTextCellY * (2 * ((lines + 1) / 2) - 1);

    /// <summary>Adds a line. The first one uses the template itself, further ones are copies.</summary>
    static void CreatDescText(Transform parent, string text, Color color)
    {
        var template = parent[0].Owner;
        var line = template.ActiveSelf ? EngineObject.Copy(template) : template;
        if (line != template)
            line.Transform.SetParent(parent, keepWorld: false);
        line.SetActive(true);
        if (line.Get<CText>() is { } label)
        {
            label.text = text;
            label.Color = color;
        }
    }
}
