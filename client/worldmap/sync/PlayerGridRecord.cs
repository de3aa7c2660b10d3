namespace Ordovan.GameLogic.Net;

/// <summary>A field that the player holds.</summary>
public sealed partial class PlayerGridInfo : IRecordRow
{
    public short mX { get; set; }
    public short mY { get; set; }

    /// <summary>The kind of city. Always 0, because cities have their own records.</summary>
    public short mCityType { get; set; }

    /// <summary>The kind of land, as a number of <see cref="ResType"/>.</summary>
    public short mResType { get; set; }

    /// <summary>The yield of the field in an hour without a building.</summary>
    public int mBaseOutput { get; set; }

    /// <summary>The additional yield in an hour from the building on the field.</summary>
    public int mAddOutput { get; set; }

    /// <summary>The bonus to the yield in percent. Always 0.</summary>
    public int mAddPercentOutput { get; set; }

    /// <summary>The server time at which the player loses the field because they are giving it up, or 0.</summary>
    public long mAbandonTime { get; set; }

    public short mLevel { get; set; }

    /// <summary>
    /// The server time until which the field is protected because it was taken from another player, or 0.
    /// </summary>
    public long ProtectedUntil { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        mX = vStore.GetShort();
        mY = vStore.GetShort();
        mCityType = vStore.GetShort();
        mIsCanAttack = vStore.GetShort();
        mOwnTime = vStore.GetInt64();
        mResType = vStore.GetShort();
        mBaseOutput = vStore.GetInt();
        mAddOutput = vStore.GetInt();
        mAddPercentOutput = vStore.GetInt();
        mAbandonTime = vStore.GetInt64();
        mLevel = vStore.GetShort();
        vStore.Position++; // skips a column that isn't in use
        ProtectedUntil = vStore.GetInt64();
    }

    /// <summary>Returns the yield of the field in an hour, including that of the building on it.</summary>
    public int GetSumYield() =>
        mBaseOutput == 0 ? 0 : mBaseOutput + mAddOutput + (int)((long)mBaseOutput * mAddPercentOutput / 100);

    /// <summary>Whether the field is rare land, which brings bonuses instead of resources.</summary>
    public bool HasSpecialResource => GreatPlaces.IsRareLand(mResType);

    public bool EqualCoord(int x, int y) => mX == x && mY == y;
}

/// <summary>The record of the fields that the player holds.</summary>
public sealed class PlayerGridRecord() : Record<PlayerGridInfo>(RecordNameDefine.RECORDNAME_PLAYER_GRID);
