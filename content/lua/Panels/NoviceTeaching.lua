-- Panel with a picture of a lesson. The button to go on appears after a delay.
local panel, view = Panel("NoviceTeaching", {
  panel = "Canvas/Panel",
  picture = "Canvas/Panel/Picture",
  main = "Canvas/Panel/Main",
})

function panel.SetImg(picture, width, height)
  view.picture:Get(Image).Sprite = picture
  view.picture.Placement.SizeDelta = Vec2.New(width, height)
end

function panel.EnableClose() view.main.Active = true end

function panel.clicks.main()
  panel.Close()
  LuaHelper.NotifyNoviceTeachingPanelClose()
end
