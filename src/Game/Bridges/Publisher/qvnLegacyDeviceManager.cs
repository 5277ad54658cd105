namespace QVNSDK;

/// <summary>Questions about phones of long ago, which fail at once here.</summary>
public static class qvnLegacyDeviceManager
{
    public static bool checkForDeviceGeneration() => throw new NotImplementedException();

    public static bool checkForDeviceGenerationDisplayAlert(bool displayAlert, string title, string message, string dismissButtonTitle) =>
        throw new NotImplementedException();

    public static int commonDeviceNameForIdentifier(string returnDeviceName, int bufferSize) => throw new NotImplementedException();
}
