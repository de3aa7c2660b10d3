namespace Ordovan.GameLogic.UI;

// The legend of the colours, the ranks of the nations, and what the map shows only from near.
public sealed partial class WorldMapPanel
{
    const string RankListName = RankingNames.AllianceRank;
    const int QUERY_AMOUNT = 10;

    /// <summary>The meaning of the map's colours: the provinces of nations, or the holder of each area.</summary>
    enum ShowType
    {
        /// <summary>The map shows the provinces that nations hold, in the nations' colours.</summary>
        Country,

        /// <summary>
        /// The map shows whether each held area belongs to the player, to allies, to enemies or to others.
        /// </summary>
        Personal,
    }

    /// <summary>The tabs beside the map: the legend of the colours, and the ranks of the nations.</summary>
    enum ShowRank
    {
        /// <summary>The meaning of the map's colours.</summary>
        Desc,

        /// <summary>The ranking of the nations.</summary>
        Rank,
    }

    [Child("MapFilter")]
    CToggleGroup mFilter = null!;

    [Child("MapDesc")]
    SceneObject mDesc = null!;

    [Child("MapDesc")]
    TweenRectTransPosition mDescTween = null!;

    [Child("MapDesc/btnShowDesc")]
    CButton mShowDescBtn = null!;

    [Child("MapDesc/btnShowDesc")]
    TweenRotation mArrowTween = null!;

    [Child("MapDesc/CToogleGroup")]
    CToggleGroup mRankTabs = null!;

    [Child("MapDesc/DescList")]
    SceneObject mDescList = null!;

    [Child("MapDesc/DescList/Enemy/Land")]
    SceneObject mEnemies = null!;

    [Child("MapDesc/DescList/Enemy/Others")]
    SceneObject mOthers = null!;

    [Child("MapDesc/RankList")]
    SceneObject mRankList = null!;

    [Child("MapDesc/RankList/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mRanks = null!;

    [Child("MapDesc/txtNone")]
    SceneObject mNone = null!;

    [Child("Image/DragMap/ConnectTags")]
    SceneObject mConnectTags = null!;

    [Child("Image/DragMap/ConnectTags/Tag")]
    SceneObject mConnectTag = null!;

    readonly Dictionary<int, SceneObject> connectTags = [];
    readonly List<object> m_countryRankListObjects = [];
    RankData? m_countryRankData;
    int mQueryPage;
    bool mShowDesc = true;
    bool? lastWorldLevel;

    void StartSide()
    {
        mConnectTag.SetActive(false);
        mFilter.OnNotifyToggleOnEvent.Add(toggle => OnToggleGroupChange((ShowType)toggle.ToggleIndex));
        mRankTabs.OnNotifyToggleOnEvent.Add(toggle => OnToggleRankGroupChange((ShowRank)toggle.ToggleIndex));
        mShowDescBtn.Clicked.Add(OnClickDescHandler);
        mDescTween.Finished.Add(HideOverlappingNames);
        mRanks.SetCellClass<WorldMapRankCell>();
        mRanks.SetPageItemNum(QUERY_AMOUNT);
        mRanks.SetNewEndDelegate(DragNewEndItemRankList);
    }

    void ShowSide()
    {
        foreach (var tween in new TweenBase[] { mDescTween, mArrowTween })
        {
            tween.ToBeginning();
            tween.Enabled = false;
        }
        mShowDesc = true;
        mEnemies.SetActive(API.Role.GuildName.Length > 0);
        mOthers.SetActive(!mEnemies.ActiveSelf);
        m_countryRankListObjects.Clear();
        mQueryPage = 0;
        lastWorldLevel = null;
        m_countryRankData = new(RankListName, ReadCountry, OnReciveRankListDataInfo, QUERY_AMOUNT);
        m_countryRankData.Init();
    }

    void HideSide()
    {
        Map.ShowColors(ofPlayers: true);
        m_countryRankData?.Destroy();
        m_countryRankData = null;
        foreach (var tag in connectTags.Values)
            EngineObject.Destroy(tag);
        connectTags.Clear();
    }

    void OnClickDescHandler()
    {
        mShowDesc = !mShowDesc;
        mDescTween.Play(!mShowDesc);
        mArrowTween.Play(!mShowDesc);
    }

    // ---------- filter

    /// <summary>
    /// Selects the filter for the zoom: nations from far away, and the lands of single players from near.
    /// </summary>
    void SetFilterState(bool isWorldLevel)
    {
        mFilter.Owner.SetActive(!isWorldLevel);
        mArmyLine.SetActive(!isWorldLevel);
        // Keep the player's own choice until the zoom changes from far to near, or back.
        if (lastWorldLevel != isWorldLevel)
        {
            mFilter.SelectedIndex((int)(isWorldLevel ? ShowType.Country : ShowType.Personal));
            mRankTabs.SelectedIndex((int)(isWorldLevel ? ShowRank.Rank : ShowRank.Desc));
            lastWorldLevel = isWorldLevel;
        }
        mConnectTags.SetActive(!isWorldLevel && IsFilterSelected(ShowType.Country));
    }

    bool IsFilterSelected(ShowType type) => mFilter.GetSelectedIndex().Contains((int)type);

    void OnToggleGroupChange(ShowType type)
    {
        Map.ShowColors(type == ShowType.Personal);
        mConnectTags.SetActive(!IsZoomedOut && type == ShowType.Country);
    }

    /// <summary>Shows the icons of bridges and piers.</summary>
    void UpdateConnectTag()
    {
        var shownIds = IsZoomedOut ? [] : Map.GetShownCrossings(middleTile).ToHashSet();
        foreach (var oldId in connectTags.Keys.Where(id => !shownIds.Contains(id)).ToArray())
        {
            EngineObject.Destroy(connectTags[oldId]);
            connectTags.Remove(oldId);
        }
        foreach (var id in shownIds)
        {
            if (connectTags.ContainsKey(id) || ConnectElementData.Get()?.GetElement(id) is not { } crossing)
                continue;
            var tag = EngineObject.Copy(mConnectTag, mConnectTags.Transform);
            connectTags[id] = tag;
            tag.Name = id.ToString();
            tag.SetActive(true);
            tag.Transform.LocalRotation = upright;
            ((CanvasRect)tag.Transform).AnchoredPosition = GetPosition(crossing.center);
            tag.Get<CImage>()?.ChangeSprite(crossing is Bridge ? "UI_WorldMap_Icon_Bridge" : "UI_WorldMap_Icon_Ship");
        }
    }

    // ---------- ranks of the countries

    /// <summary>Reads a row of the ranking. Returns null for an alliance that isn't a nation.</summary>
    static object? ReadCountry(string text, int rank) =>
        AllianceRankInfoBase.Read(RankListName, text, rank) is { nRankNobility: >= NationRanks.Duchy } country
            ? country
            : null;

    void OnReciveRankListDataInfo(List<object> rows)
    {
        m_countryRankListObjects.AddRange(rows);
        mRanks.SetObjectsToFill(m_countryRankListObjects);
        mRanks.RefreshCells();
        if (mRankTabs.GetSelectedIndex().Contains((int)ShowRank.Rank))
            OnToggleRankGroupChange(ShowRank.Rank);
    }

    /// <summary>Requests the next page of ranks when the player has scrolled to the end of the list.</summary>
    void DragNewEndItemRankList(int newItemIndex)
    {
        if (newItemIndex < (mQueryPage + 1) * QUERY_AMOUNT)
            return;
        mQueryPage++;
        m_countryRankData?.CheckRequest();
    }

    void OnToggleRankGroupChange(ShowRank tab)
    {
        var showRanks = tab == ShowRank.Rank;
        mDescList.SetActive(!showRanks);
        mRankList.SetActive(showRanks && m_countryRankListObjects.Count > 0);
        mNone.SetActive(showRanks && m_countryRankListObjects.Count == 0);
    }
}
