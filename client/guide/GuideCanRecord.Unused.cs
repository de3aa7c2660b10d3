namespace Ordovan.GameLogic.Net;

/// <summary>Not in use: a guide that can start.</summary>
public sealed class GuideCanData : IRecordRow
{
    public int GuideID { get; set; }

    public void SetData(VarStore vStore, int row) => GuideID = vStore.GetInt();
}

/// <summary>Not in use: the guides that can start.</summary>
public sealed class GuideCanRecord() : Record<GuideCanData>(RecordNameDefine.RECORDNAME_GUIDECANRECORD);
