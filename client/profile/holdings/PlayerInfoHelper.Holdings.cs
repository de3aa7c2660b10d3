namespace Ordovan.GameLogic.UI;

/// <summary>The entries in the list of holdings, and the events of their buttons.</summary>
public static partial class PlayerInfoHelper
{
    // Raised by a row in the list of holdings when one of its buttons is clicked. The value is the row's data.
    public const int CLICK_Coord_Item = 1;
    public const int CLICK_Abandon_Item = 3;
    public const int CLICK_Goback_Item = 5;
    public const int CLCIK_Upgrade_Item = 8;

    // Raised by the panel when a row has raised the event with the same name and "Item" at the end. The value is the
    // same.
    public const int CLCIK_Coord_Server = 2;
    public const int CLICK_Abandon_Server = 4;
    public const int CLICK_Goback_Server = 6;
    public const int CLCIK_Upgrade_Server = 9;

    /// <summary>
    /// Not in use: if the player decides to keep an estate, the panel raises <see cref="CLICK_Goback_Server"/>.
    /// </summary>
    public const int CLICK_GancelDropPersonalBuild_Server = 7;

    /// <summary>The number of kinds of holdings. The list has a filter and a count for each kind.</summary>
    public const int MAX_RES_SUMS = 10;

    /// <summary>The kinds of holdings on the map. The main city isn't among them.</summary>
    public enum LandInfoType
    {
        None = -1,

        /// <summary>A branch city.</summary>
        SubCity,

        /// <summary>An outpost.</summary>
        AttachCity,

        /// <summary>A field with a special resource.</summary>
        SpecialRes,
        Food,
        Wood,
        Iron,
        Stone,

        /// <summary>A field without a resource.</summary>
        BaseLand,

        /// <summary>An alliance building that the player has founded.</summary>
        Other,

        /// <summary>A building on the player's land that doesn't belong to a resource field.</summary>
        PerBuild,
    }

    /// <summary>
    /// A holding in the list. Its times are server times in seconds, and only those above 0 are active.
    /// </summary>
    public sealed class LandresInfo
    {
        const int UpgradeButton = (int)TileCommand.ViewEstate;

        /// <summary>The holding's name, which can be a text key.</summary>
        public string mResName = "";

        /// <summary>The text key of the name of the holding's province.</summary>
        public string mRegionName = "";
        public int mLevel = -1;
        public int mCoordX = -1;
        public int mCoordY = -1;
        public LandInfoType mInfoType = LandInfoType.None;

        /// <summary>
        /// The time when the player loses the holding, or only the building on it, because they are giving it up.
        /// </summary>
        public long mAbandonTime = -1;

        /// <summary>
        /// The time until which a conquered tile is protected, or a conquered building stays the player's.
        /// </summary>
        public long mDelayedTime = -1;

        /// <summary>The time when the upgrade of the building ends.</summary>
        public long mUpradeTime = -1;

        /// <summary>The time when the construction of the building ends.</summary>
        public long mFinishTime = -1;

        /// <summary>The hourly yield of the holding, 0 if it yields nothing.</summary>
        public long mLYield;

        public bool mbCanUpgrade;

        /// <summary>
        /// Whether giving up the holding only demolishes the player's building on it. The land stays the player's.
        /// </summary>
        public bool LosesOnlyBuilding { get; set; }

        public bool EqualCoord(int x, int y) => mCoordX == x && mCoordY == y;

        /// <summary>Returns whether the holding has a building that the player can upgrade.</summary>
        public bool CanUpgrade()
        {
            if (
                API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(mCoordX, mCoordY)
                is not { } building
            )
                return false;
            if (
                Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig(building.Type)?.GetNextLevel(building.BuildLevel)
                is null
            )
                return false;
            return mInfoType switch
            {
                LandInfoType.Food or LandInfoType.Wood or LandInfoType.Iron or LandInfoType.Stone => Tables
                    .Get<DPersonalBtnFunSer>()
                    ?.GetByCityType(building.Type)
                    ?.FSelfBtnFun.Contains(UpgradeButton) == true,
                _ => mInfoType == LandInfoType.PerBuild,
            };
        }

        public string GetTypeName()
        {
            var key = mInfoType switch
            {
                LandInfoType.SubCity => "ui_landinfo_fencheng",
                LandInfoType.AttachCity => "ui_landinfo_fushuchengshi",
                LandInfoType.SpecialRes => "ui_landinfo_teshuziyuan",
                LandInfoType.Food or LandInfoType.Wood or LandInfoType.Iron or LandInfoType.Stone =>
                    "ui_landinfo_ziyuan",
                LandInfoType.BaseLand => "Res_0", // "No resource"
                LandInfoType.Other => "AllianceCity007", // "Other"
                LandInfoType.PerBuild => "UIRedeploy13", // "Building"
                _ => "",
            };
            if (key.Length > 0)
                return API.Text.GetUIString(key);
            LogHelper.LogError("type is error!!");
            return "";
        }

        // ---------- not in use

        /// <inheritdoc cref="LosesOnlyBuilding"/>
        public bool mbCancelDestroyPersonal
        {
            get => LosesOnlyBuilding;
            set => LosesOnlyBuilding = value;
        }

        public void Init(
            string resName,
            int level,
            LandInfoType type,
            int coodX,
            int coodY,
            string regionName,
            long abandonTime,
            long delayedTime,
            long yield,
            long upgradeTime,
            long buildFinishTime,
            bool bCancelDestroyPersonal
        )
        {
            mResName = resName;
            mLevel = level;
            mInfoType = type;
            mCoordX = coodX;
            mCoordY = coodY;
            mRegionName = regionName;
            mAbandonTime = abandonTime;
            mDelayedTime = delayedTime;
            mLYield = yield;
            mUpradeTime = upgradeTime;
            mFinishTime = buildFinishTime;
            mbCancelDestroyPersonal = bCancelDestroyPersonal;
            mbCanUpgrade = CanUpgrade();
        }

        /// <summary>The position of the tile in one number.</summary>
        public int Coord => (int)PackedTile.Pack(mCoordX, mCoordY);

        /// <summary>
        /// Sets the server time at which the player loses the holding after giving it up; 0 if they keep it.
        /// </summary>
        public void ResetTimeData(long newTime) => mAbandonTime = newTime;
    }
}
