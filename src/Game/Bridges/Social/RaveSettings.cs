/*
 * Gives each platform setting a property whose name is also its key on the device. A property
 * passes its group with nameof, the compiler adds the property's own name, and Get or Set joins
 * the two into a key such as "RaveSettings.General.LogLevel" for GetSetting or SetSetting. Nothing
 * is cached, so each read and each write is a call through RaveDevice. Renaming a group or a
 * property therefore changes the key that is sent.
 */
using System.Runtime.CompilerServices;

namespace RAVESDK;

/// <summary>
/// The platform's settings, by group and name. Each is read from the device and written to it at once; all are texts.
/// </summary>
public static class RaveSettings
{
    /// <summary>
    /// Takes the full key, group included, so it also reaches settings that have no property below.
    /// The answer is returned unparsed and may be null.
    /// </summary>
    public static string? GetSetting(string? settingName) => RaveDevice.Ask("RaveSettingsGetSetting", settingName);

    /// <summary>
    /// The value is handed on unchecked, null included. A caller with a number or a bool has to
    /// turn it into text first.
    /// </summary>
    public static void SetSetting(string? settingName, string? value) => RaveDevice.Call("RaveSettingsSetSetting", settingName, value);

    /// <summary>
    /// CallerMemberName fills in the name of the calling property at compile time. Called from a
    /// helper method instead, it would build the key from the helper's name.
    /// </summary>
    private static string? Get(string group, [CallerMemberName] string name = "") => GetSetting($"RaveSettings.{group}.{name}");

    /// <summary>
    /// The name comes last because an optional parameter must follow the required ones. Inside a
    /// setter it is the property's name: setting ServerURL writes to
    /// "RaveSettings.General.ServerURL".
    /// </summary>
    private static void Set(string group, string? value, [CallerMemberName] string name = "") => SetSetting($"RaveSettings.{group}.{name}", value);

    /// <summary>
    /// A new setting needs only a property named exactly like the last part of its key, with the
    /// group's nameof in both accessors.
    /// </summary>
    public static class General
    {
        /// <summary>
        /// Spelled with a capital ID, unlike ApplicationId in the Facebook group; the spelling goes
        /// into the key, so the two must not be evened out.
        /// </summary>
        public static string? ApplicationID { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? ServerURL { get => Get(nameof(General)); set => Set(nameof(General), value); }
        /// <summary>
        /// Intervals are texts as well, and no unit is applied or checked here.
        /// </summary>
        public static string? AutoSyncInterval { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? AutoGuestLogin { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? AutoCrossAppLogin { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? AutoInstallConfigUpdates { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? LogLevel { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? AllowForceDisconnect { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? NetworkTimeout { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? PhoneContactsUpdateInterval { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? ConfigUpdateInterval { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? DefaultNewUserName { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? DefaultResourcesPath { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? ThirdPartySource { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? AutoSendGiftOnGrantedRequest { get => Get(nameof(General)); set => Set(nameof(General), value); }
        public static string? SceneServerHost { get => Get(nameof(General)); set => Set(nameof(General), value); }
    }

    /// <summary>
    /// The class name is the middle part of the key, as in
    /// "RaveSettings.WelcomeBackToast.ShowOnAppStartup".
    /// </summary>
    public static class WelcomeBackToast
    {
        public static string? ShowOnAppStartup { get => Get(nameof(WelcomeBackToast)); set => Set(nameof(WelcomeBackToast), value); }
        public static string? ShowOnAuthentication { get => Get(nameof(WelcomeBackToast)); set => Set(nameof(WelcomeBackToast), value); }
        public static string? ShowOnPersonalization { get => Get(nameof(WelcomeBackToast)); set => Set(nameof(WelcomeBackToast), value); }
    }

    public static class Facebook
    {
        /// <summary>
        /// GooglePlus has a property of the same name; only the group keeps the two keys apart, so
        /// a copied property needs its nameof changed in both accessors.
        /// </summary>
        public static string? AutoUpdateContactsOnConnect { get => Get(nameof(Facebook)); set => Set(nameof(Facebook), value); }
        public static string? ContactsUpdateInterval { get => Get(nameof(Facebook)); set => Set(nameof(Facebook), value); }
        public static string? ApplicationId { get => Get(nameof(Facebook)); set => Set(nameof(Facebook), value); }
        public static string? ReadPermissions { get => Get(nameof(Facebook)); set => Set(nameof(Facebook), value); }
        public static string? AlwaysUseLiveContacts { get => Get(nameof(Facebook)); set => Set(nameof(Facebook), value); }
        public static string? UseGraphAPIv1 { get => Get(nameof(Facebook)); set => Set(nameof(Facebook), value); }
    }

    /// <summary>
    /// These values take the same path as the others; the class keeps no copy of them.
    /// </summary>
    public static class Twitter
    {
        public static string? ConsumerKey { get => Get(nameof(Twitter)); set => Set(nameof(Twitter), value); }
        public static string? ConsumerSecret { get => Get(nameof(Twitter)); set => Set(nameof(Twitter), value); }
        public static string? CallbackURL { get => Get(nameof(Twitter)); set => Set(nameof(Twitter), value); }
        public static string? AllowWebAuthFallback { get => Get(nameof(Twitter)); set => Set(nameof(Twitter), value); }
    }

    public static class GooglePlus
    {
        public static string? AutoUpdateContactsOnConnect { get => Get(nameof(GooglePlus)); set => Set(nameof(GooglePlus), value); }
        public static string? ContactsUpdateInterval { get => Get(nameof(GooglePlus)); set => Set(nameof(GooglePlus), value); }
        public static string? ClientID { get => Get(nameof(GooglePlus)); set => Set(nameof(GooglePlus), value); }
        public static string? ShareContentURL { get => Get(nameof(GooglePlus)); set => Set(nameof(GooglePlus), value); }
    }

    /// <summary>
    /// The capitals of the class name go into the key, as in "RaveSettings.IOS.BundleName".
    /// </summary>
    public static class IOS
    {
        public static string? InitGameCenterOnStartUp { get => Get(nameof(IOS)); set => Set(nameof(IOS), value); }
        public static string? BundleName { get => Get(nameof(IOS)); set => Set(nameof(IOS), value); }
        public static string? UseIDFAForDeviceID { get => Get(nameof(IOS)); set => Set(nameof(IOS), value); }
    }
}
