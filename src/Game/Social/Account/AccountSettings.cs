/*
 * Builds the settings row whose label and button are drawn from two inputs, the consent state and
 * the connection flags of RemoteSavesManager. Build has to come first, because it creates the
 * button that the other methods use. A press goes through SignIn to RemoteSavesManager and comes
 * back in OnSignedIn. That answer and a change of consent both end in UpdateSocialBlock, which
 * sets both texts anew.
 */
using Kestova.Game.Platform;
using Kestova.Game.Screens;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Social;

/// <summary>The sign-in row of the settings. It offers VK ID or else the games service, and is absent when neither is set up.</summary>
sealed class AccountSettings(Action showFailure) : Component
{
    readonly Label signinLabel = new(Theme.Small) { Lines = 2 };

    TwoStateAButton? button;

    public static bool IsOffered => VkIdAvailability.Enabled || Outside.Services.PlayGames.IsAvailable;

    static bool HasConsent => GDPR.state is GDPR.State.Accepted;

    static bool IsConnected => VkIdAvailability.Enabled ? RemoteSavesManager.connectedVk : RemoteSavesManager.connectedGoogle;

    public Node Build()
    {
        button = new("", Surfaces.Other, ButtonRole.Other, SignIn);
        var row = SettingsRow.Build("Sign-in", UIPopupSaveSelection.CloudPicture, signinLabel, new("Provider", Layout.Size(320, 108)) { button });
        row.Add(this);
        UpdateSocialBlock();
        return row;
    }

    protected override void Enabled() => GDPR.onConsentStateChanged += OnConsentChanged;

    protected override void Disabled() => GDPR.onConsentStateChanged -= OnConsentChanged;

    void OnConsentChanged(GDPR.State state) => UpdateSocialBlock();

    /// <summary>Without consent, this asks for it.</summary>
    void SignIn()
    {
        if (IsConnected && HasConsent) return;
        // Locked until OnSignedIn runs, so that a second press can't start another request in
        // between.
        button!.interactable = false;
        if (VkIdAvailability.Enabled) RemoteSavesManager.AuthVk(sendRequest: true, OnSignedIn);
        else RemoteSavesManager.AuthGoogle(sendRequest: true, OnSignedIn);
    }

    void OnSignedIn(bool hasWorked)
    {
        // The answer may come after the row is gone, and then there is no button to unlock and no
        // failure to show.
        if (!Exists) return;
        // A failure without consent stays silent.
        if (!hasWorked && HasConsent) showFailure();
        button!.interactable = true;
        UpdateSocialBlock();
    }

    void UpdateSocialBlock()
    {
        // A connection to any of the three counts for the label, but the button looks only at the
        // provider on offer. With VK ID enabled and only Google connected, the label says
        // connected while the button still offers VK ID.
        var isSafe = RemoteSavesManager.connectedFacebook || RemoteSavesManager.connectedGoogle || RemoteSavesManager.connectedVk;
        var provider = VkIdAvailability.Enabled ? "ui_settings_social_button_vk" : "ui_settings_social_button_google";
        signinLabel.LocalizedText = Localized(
            !HasConsent ? "ui_settings_social_subheader_consent"
            : isSafe ? "ui_settings_social_subheader_connected"
            : "ui_settings_social_subheader");
        button!.Face.LocalizedText = Localized(IsConnected && HasConsent ? "ui_settings_social_button_connected" : provider);
    }
}
